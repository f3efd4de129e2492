interface Times {
  forever: boolean
  gmtStart: number
  gmtEnd: number
  /** 0: there is no window of its own for orders. */
  onlineGmtStart: number
  onlineGmtEnd: number
}

/** Where an exhibition venue stands in its sale window. */
export type SaleStatus = -1 | 0 | 1 | 2 | 3 | -3 | 4

/**
 * The codes are those of the server's `venueStatus`: 1 on sale, -1 always, 2 not yet, 3 in the window but not open for
 * orders, -3 between the window and the time for orders, 4 over, 0 none of these. Times may be in s or in ms.
 */
export function saleStatusOf(venue: Times, now = Date.now()): SaleStatus {
  const start = inMs(venue.gmtStart)
  const end = inMs(venue.gmtEnd)
  const onlineStart = inMs(venue.onlineGmtStart)
  const onlineEnd = inMs(venue.onlineGmtEnd)
  if (venue.forever) return -1
  if (!onlineStart) return now < start ? 2 : now > end ? 4 : 1
  if (onlineEnd && onlineStart <= now && now <= onlineEnd) return 1
  if (now < start) return 2
  if (now <= end) return 3
  if (now <= onlineStart) return -3
  return onlineEnd && now > onlineEnd ? 4 : 0
}

const inMs = (time: number) => (Math.abs(time) < 1e12 ? time * 1000 : time)
