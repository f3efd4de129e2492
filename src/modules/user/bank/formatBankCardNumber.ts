const VISIBLE = 4
const GROUPS = 3

/**
 * Replaces all but the last four characters with asterisks, in groups of four, or in three groups if that makes fewer.
 */
export function formatBankCardNumber(number: string): string {
  const hidden = number.length - VISIBLE
  if (hidden <= 0) return number
  const size = hidden > VISIBLE * (GROUPS - 1) ? VISIBLE : Math.ceil(hidden / GROUPS)
  const count = Math.max(GROUPS, Math.ceil(hidden / size))
  const groups = Array.from({ length: count }, (_, i) => '*'.repeat(hidden).slice(i * size, (i + 1) * size))
  return [...groups, number.slice(-VISIBLE)].join(' ')
}
