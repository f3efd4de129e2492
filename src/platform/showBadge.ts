/** Shows a number on the application's icon, or none for 0. Some browsers can't show one. */
export function showBadge(count: number) {
  const { navigator } = globalThis
  const done = count > 0 ? navigator.setAppBadge?.(count) : navigator.clearAppBadge?.()
  done?.catch(() => {})
}
