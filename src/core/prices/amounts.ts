// Amounts are in yuan.

/** With at least one decimal: 99.0, 12.5, 59.99. */
export function plainAmount(amount: number | null): string {
  if (amount === null) return ''
  return Number.isInteger(amount) ? amount.toFixed(1) : String(amount)
}

/** With two decimals: 99.00. */
export const fixedAmount = (amount: number) => (Math.round(cents(amount)) / 100).toFixed(2)

/** With at most two decimals: 99, 12.5. */
export const trimmedAmount = (amount: number) => trimmed(fixedAmount(amount))

/** Points, with at most four decimals. */
export const pointsText = (points: number) => trimmed(points.toFixed(4))

/** The two parts of an amount whose decimals are drawn smaller: "59." and "9". */
export function splitAmount(text: string): [string, string] {
  const point = text.indexOf('.') + 1
  return point ? [text.slice(0, point), text.slice(point)] : [text, '']
}

/** Adds amounts up, without the traces that decimals leave: 10.1 and 20.2 make 30.3. */
export const sumOf = (amounts: number[]) =>
  amounts.reduce((sum, amount) => sum + Math.round(cents(amount)), 0) / 100

/** The price of some pieces: 3 at 19.9 cost 59.7. */
export const totalOf = (price: number, quantity: number) => (Math.round(cents(price)) * quantity) / 100

// 1.005 * 100 is 100.49999999999999.
const cents = (amount: number) => Number((amount * 100).toPrecision(15))
const trimmed = (text: string) => text.replace(/\.?0+$/, '')
