/** The number on the application's icon; none at 0. Not every browser shows one. */
export function showBadge(count: number) {
  const { navigator } = globalThis
  const done = count > 0 ? navigator.setAppBadge?.(count) : navigator.clearAppBadge?.()
  done?.catch(() => {})
}
