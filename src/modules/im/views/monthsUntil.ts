const MONTHS_BEFORE = 6

/** The first days of all months from that of `firstDay` (yyyy-MM-dd) to the present one, oldest first. */
export function monthsUntil(now: number, firstDay = ''): Date[] {
  const today = new Date(now)
  const [year = 0, month = 0] = firstDay.split('-').map(Number)
  const passed = month ? (today.getFullYear() - year) * 12 + today.getMonth() + 1 - month : MONTHS_BEFORE
  const before = Math.max(0, passed)
  return Array.from(
    { length: before + 1 },
    (_, at) => new Date(today.getFullYear(), today.getMonth() - before + at, 1),
  )
}
