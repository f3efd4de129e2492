// How the size of a file is written. Each part of the application has its own form.

const UNITS = ['B', 'KB', 'MB', 'GB', 'TB', 'PB'] as const
type Unit = (typeof UNITS)[number]

/** The form in chats: 1.50 KB, but without decimals if the size is a whole number of KB. */
export function chatFileSize(bytes: number): string {
  const [size, unit] = scaled(bytes)
  return `${size.toFixed(unit !== 'B' && bytes % 1024 ? 2 : 0)} ${unit}`
}

/** The form in search results: 1.5 KB. `largest` is the largest unit. */
export function foundFileSize(bytes: number, gap = ' ', largest: Unit = 'GB'): string {
  const [size, unit] = scaled(bytes, largest)
  return `${size.toFixed(unit === 'B' ? 0 : 1)}${gap}${unit}`
}

/** The form in favourites: 1.5MB. No decimals from 100 on, or for whole numbers. */
export function favoriteFileSize(bytes: number): string {
  if (bytes < 1) return ''
  const [size, unit] = scaled(bytes, 'TB')
  return `${size.toFixed(size >= 100 || Number.isInteger(size) ? 0 : 1)}${unit}`
}

/** The form in a group's featured messages: 0.5KB, 1.0MB. */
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
