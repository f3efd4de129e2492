import type { FavoriteItem } from '../FavoriteItem'

/** A row of the grid: the name of a month, or up to three pictures. */
export type MediaRow = { month: string } | { items: FavoriteItem[] }

const PER_ROW = 3
const UNKNOWN = '未知月份'

/** Pictures and videos by the month in which they were kept, the newest first. */
export function mediaRows(items: FavoriteItem[]): MediaRow[] {
  const months = new Map<string, FavoriteItem[]>()
  for (const item of items) {
    const month = /^\d{4}-\d\d/.exec(item.timeLabel)?.[0] ?? ''
    const known = months.get(month)
    if (known) known.push(item)
    else months.set(month, [item])
  }
  // An empty month, for items without a date, comes before all others.
  const keys = [...months.keys()].sort((a, b) => (!a || !b ? a.length - b.length : b.localeCompare(a)))
  return keys.flatMap((key) => {
    const ofMonth = months.get(key)!
    const rows = Array.from({ length: Math.ceil(ofMonth.length / PER_ROW) }, (_, row) => ({
      items: ofMonth.slice(row * PER_ROW, (row + 1) * PER_ROW),
    }))
    return [{ month: monthLabel(key) }, ...rows]
  })
}

function monthLabel(key: string): string {
  const [year, month] = key.split('-')
  return month ? `${year}年${Number(month)}月` : UNKNOWN
}
