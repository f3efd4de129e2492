/** How long a meeting takes, in minutes; 0 has no end. */
export function durationText(minutes: number): string {
  if (!minutes) return '不限时'
  const [hours, rest] = [Math.floor(minutes / 60), minutes % 60]
  if (!hours) return `${rest}分钟`
  return rest ? `${hours}小时${rest}分` : `${hours}小时`
}
