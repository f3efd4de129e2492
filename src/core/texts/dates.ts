import { formatTime } from '@/platform/time/formatTime'
import { readTime } from '@/platform/time/readTime'
import { serverTime } from '@/platform/time/serverTime'

/** A time of the server, to the second; empty when it sent none. */
export const timeText = (time: string) => (time ? formatTime(readTime(time), 'yyyy-MM-dd HH:mm:ss') : '')

/** When the sale begins, at a moment in ms; Infinity as long as that isn't known. */
export const saleStartText = (start: number) =>
  Number.isFinite(start) ? formatTime(start, 'MM月dd HH:mm开启购买') : '暂未开售'

/** What is ordered now arrives in three days. */
export function deliveryText(now = serverTime.now): string {
  const day = new Date(now + 3 * 24 * 3600_000)
  return `${day.getMonth() + 1}月${day.getDate()}日送达`
}

/** From and to when a coupon is valid, in seconds since 1970. */
export function validityText(start: number | null, end: number | null): string {
  if (start === null || end === null) return '至'
  return [start, end].map((seconds) => formatTime(seconds * 1000, 'yyyy-MM-dd')).join('至')
}
