import { formatTime } from '@/platform/time/formatTime'
import { readTime } from '@/platform/time/readTime'

// ---- amounts, in yuan ----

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

// ---- counts ----

/** A large number in a few characters: 9999, 1万, 1.2亿. */
export function countText(count: number): string {
  if (count >= 100_000_000) return `${(count / 100_000_000).toFixed(1)}亿`
  return count < 10_000 ? String(count) : `${Math.round(count / 10_000)}万`
}

// ---- dates ----

/** A time of the server, to the second; empty when it sent none. */
export const timeText = (time: string) => (time ? formatTime(readTime(time), 'yyyy-MM-dd HH:mm:ss') : '')

/** When the sale begins, at a moment in ms. */
export const saleStartText = (start: number) => formatTime(start, 'MM月dd HH:mm开启购买')

/** What is ordered now arrives in three days. */
export function deliveryText(now = Date.now()): string {
  const day = new Date(now + 3 * 24 * 3600_000)
  return `${day.getMonth() + 1}月${day.getDate()}日送达`
}

/** From and to when a coupon is valid, in seconds since 1970. */
export function validityText(start: number | null, end: number | null): string {
  if (start === null || end === null) return '至'
  return [start, end].map((seconds) => formatTime(seconds * 1000, 'yyyy-MM-dd')).join('至')
}

// ---- countdowns ----

/** What is left, in ms: its whole days, and the rest in two digits each. */
export function countdownParts(left: number) {
  const seconds = Math.max(0, Math.floor(left / 1000))
  const twoDigits = (value: number) => String(value % 60).padStart(2, '0')
  return {
    days: Math.floor(seconds / 86_400),
    hours: String(Math.floor(seconds / 3600) % 24).padStart(2, '0'),
    minutes: twoDigits(Math.floor(seconds / 60)),
    seconds: twoDigits(seconds),
  }
}

/** 2:05:09, with as many hours as there are. */
export function clockText(left: number): string {
  const { days, hours, minutes, seconds } = countdownParts(left)
  return `${days * 24 + Number(hours)}:${minutes}:${seconds}`
}

/** 3天4时00分09秒 */
export function daysText(left: number): string {
  const { days, hours, minutes, seconds } = countdownParts(left)
  return `${days}天${Number(hours)}时${minutes}分${seconds}秒`
}
