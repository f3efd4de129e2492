import type { FavoriteItem } from '../FavoriteItem'

/** A line of the grid: the month of what follows, or three squares at most. */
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
  // Those without a month come before all others.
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
