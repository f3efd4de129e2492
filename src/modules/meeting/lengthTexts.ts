import { lengthText } from '@/platform/time/lengthText'

/** `09:59`; for an hour or more `01:00:00`. */
export const runningTime = (seconds: number) => lengthText(seconds, seconds < 3600 ? 'mm:ss' : 'hh:mm:ss')

/** `05:09`; for an hour or more `1:05:09`. */
export const badgeText = (seconds: number) => lengthText(seconds, seconds < 3600 ? 'mm:ss' : 'h:mm:ss')

/** The two largest units: `45s`, `2m5s`, `1h2m`. */
export function roughText(seconds: number): string {
  const [hours, minutes] = hoursAndMinutes(seconds)
  if (hours) return `${hours}h${minutes}m`
  return minutes ? `${minutes}m${seconds % 60}s` : `${seconds}s`
}

/** For use in a sentence: `45秒`, `2分钟`, `1h2m`. */
export function shortText(seconds: number): string {
  const [hours, minutes] = hoursAndMinutes(seconds)
  if (hours) return `${hours}h${minutes}m`
  return minutes ? `${minutes}分钟` : `${seconds}秒`
}

/** The length of a meeting, given in minutes. 0 means that it has no planned end. */
export function durationText(minutes: number): string {
  if (!minutes) return '不限时'
  const [hours, rest] = hoursAndMinutes(minutes * 60)
  if (!hours) return `${rest}分钟`
  return rest ? `${hours}小时${rest}分` : `${hours}小时`
}

const hoursAndMinutes = (seconds: number) => [Math.floor(seconds / 3600), Math.floor(seconds / 60) % 60]
