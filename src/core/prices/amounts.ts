// Amounts are in yuan. Servers send some with all the decimals that a discount has left: 79.9049.

/** With one decimal or two: 99.0, 12.5, 59.99. */
export const plainAmount = (amount: number | null) => (amount === null ? '' : withPoint(toCent(amount)))

/** Points, with one decimal to four. */
export const plainPoints = (points: number | null) =>
  points === null ? '' : withPoint(Number(points.toFixed(4)))

/** With two decimals: 99.00. */
export const fixedAmount = (amount: number) => toCent(amount).toFixed(2)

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
export const sumOf = (amounts: number[]) => toCent(amounts.reduce((sum, amount) => sum + amount, 0))

/** The price of some pieces: 3 at 19.9 cost 59.7. */
export const totalOf = (price: number, quantity: number) => toCent(price * quantity)

// 1.005 * 100 is 100.49999999999999.
const toCent = (amount: number) => Math.round(Number((amount * 100).toPrecision(14))) / 100
const withPoint = (number: number) => (Number.isInteger(number) ? number.toFixed(1) : String(number))
const trimmed = (text: string) => text.replace(/\.?0+$/, '')
