const UNITS = ['B', 'KB', 'MB', 'GB', 'TB', 'PB']

/** 1.50 KB; without decimals where the bytes come in whole KB. */
export function fileSizeText(bytes: number): string {
  let [size, unit] = [bytes, 0]
  while (size >= 1024 && unit < UNITS.length - 1) {
    size /= 1024
    unit++
  }
  return `${size.toFixed(unit > 0 && bytes % 1024 ? 2 : 0)} ${UNITS[unit]}`
}
