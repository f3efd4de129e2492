import { runningTime } from '../room/views/runningTime'

/** 05:09, and from an hour on 1:05:09. */
export const badgeText = (seconds: number) => runningTime(seconds).replace(/^0(?=\d:\d\d:)/, '')

const hoursAndMinutes = (seconds: number) => [Math.floor(seconds / 3600), Math.floor(seconds / 60) % 60]

/** In its two largest units: 45s, 2m5s, 1h2m. */
export function roughText(seconds: number): string {
  const [hours, minutes] = hoursAndMinutes(seconds)
  if (hours) return `${hours}h${minutes}m`
  return minutes ? `${minutes}m${seconds % 60}s` : `${seconds}s`
}

/** As a sentence has it: 45秒, 2分钟, 1h2m. */
export function shortText(seconds: number): string {
  const [hours, minutes] = hoursAndMinutes(seconds)
  if (hours) return `${hours}h${minutes}m`
  return minutes ? `${minutes}分钟` : `${seconds}秒`
}
