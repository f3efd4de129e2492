import { lengthText } from '@/platform/time/lengthText'

/** `01:05`; above an hour `01:00:05`, above a day with the days in front. */
export function durationLabel(ms: number): string {
  const seconds = ms / 1000
  if (Math.floor(seconds) <= 3600) return lengthText(seconds, 'mm:ss')
  return lengthText(seconds, Math.floor(seconds) <= 86_400 ? 'hh:mm:ss' : 'ddd:hh:mm:ss')
}
