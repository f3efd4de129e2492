/** A length in seconds as a clock shows it: 05:09, and from an hour on 1:05:09, or 01:05:09 with two digits for the hours. */
export function clockText(seconds: number, hourDigits = 1): string {
  const whole = Math.max(0, Math.trunc(seconds))
  const hours = Math.floor(whole / 3600)
  const parts = [Math.floor(whole / 60) % 60, whole % 60].map((part) => String(part).padStart(2, '0'))
  if (hours) parts.unshift(String(hours).padStart(hourDigits, '0'))
  return parts.join(':')
}

/** In its two largest units: 45s, 2m5s, 1h2m. */
export function roughText(seconds: number): string {
  const [hours, minutes] = [Math.floor(seconds / 3600), Math.floor(seconds / 60) % 60]
  if (hours) return `${hours}h${minutes}m`
  return minutes ? `${minutes}m${seconds % 60}s` : `${seconds}s`
}
