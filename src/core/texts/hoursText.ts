/** A duration as a clock shows it: 01:05, and from the second after an hour 01:00:01. */
export function hoursText(seconds: number): string {
  const parts = [Math.floor(seconds / 60), seconds % 60]
  if (seconds > 3600) parts.splice(0, 1, Math.floor(seconds / 3600), Math.floor((seconds % 3600) / 60))
  return parts.map((part) => String(part).padStart(2, '0')).join(':')
}
