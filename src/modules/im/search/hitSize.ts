const UNITS = ['B', 'KB', 'MB', 'GB'] as const

/** The size of a found file: "1.5 KB". Units go no further than `largest`. */
export function hitSize(bytes: number, gap = ' ', largest: (typeof UNITS)[number] = 'GB'): string {
  let [value, unit] = [bytes, 0]
  while (value >= 1024 && UNITS[unit] !== largest) {
    value /= 1024
    unit++
  }
  return `${value.toFixed(unit ? 1 : 0)}${gap}${UNITS[unit]}`
}
