// How large a file is. Each place has its own way of writing it.

const UNITS = ['B', 'KB', 'MB', 'GB', 'TB', 'PB'] as const
type Unit = (typeof UNITS)[number]

/** In a chat: 1.50 KB; without decimals where the bytes come in whole KB. */
export function chatFileSize(bytes: number): string {
  const [size, unit] = scaled(bytes)
  return `${size.toFixed(unit !== 'B' && bytes % 1024 ? 2 : 0)} ${unit}`
}

/** Where it was searched for: 1.5 KB. Units go no further than `largest`. */
export function foundFileSize(bytes: number, gap = ' ', largest: Unit = 'GB'): string {
  const [size, unit] = scaled(bytes, largest)
  return `${size.toFixed(unit === 'B' ? 0 : 1)}${gap}${unit}`
}

/** Among the favourites: 1.5MB; without a decimal from 100 on, and where it is a whole number. */
export function favoriteFileSize(bytes: number): string {
  if (bytes < 1) return ''
  const [size, unit] = scaled(bytes, 'TB')
  return `${size.toFixed(size >= 100 || Number.isInteger(size) ? 0 : 1)}${unit}`
}

/** Among a group's featured messages: 0.5KB, 1.0MB. */
export function featuredFileSize(bytes: number): string {
  if (bytes <= 0) return ''
  const kb = bytes / 1024
  return kb < 1024 ? `${kb.toFixed(1)}KB` : `${(kb / 1024).toFixed(1)}MB`
}

function scaled(bytes: number, largest: Unit = 'PB'): [size: number, unit: Unit] {
  let [size, at] = [bytes, 0]
  while (size >= 1024 && UNITS[at] !== largest) {
    size /= 1024
    at++
  }
  return [size, UNITS[at]!]
}
