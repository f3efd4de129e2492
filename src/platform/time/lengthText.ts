const UNITS = { d: 86_400, h: 3600, m: 60, s: 1 }

/**
 * A length of time in a pattern made of d, h, m and s, from the largest unit to the smallest: "mm:ss", "d天h时mm分ss秒".
 * A letter that stands twice writes at least two digits. The largest unit isn't limited: 100 minutes in "mm:ss" are
 * "100:00".
 */
export function lengthText(seconds: number, pattern: string): string {
  let rest = Math.max(0, Math.floor(seconds))
  return pattern.replace(/d+|h+|m+|s+/g, (part) => {
    const unit = UNITS[part[0] as keyof typeof UNITS]
    const count = Math.floor(rest / unit)
    rest %= unit
    return String(count).padStart(part.length, '0')
  })
}
