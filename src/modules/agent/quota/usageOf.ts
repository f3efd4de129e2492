/** Above this part of the limit the bar warns. */
const NEARLY_USED = 0.9

/** How much of a limit is used; null if there is no limit. */
export function usageOf(used: number, limit: number) {
  if (limit < 1) return null
  const share = Math.min(Math.max(used / limit, 0), 1)
  return { share, isNearlyUsed: share > NEARLY_USED, percent: `${(share * 100).toFixed(1)}%` }
}
