/** `01:05`; above an hour `01:00:05`, above a day with the days in front. */
export function durationLabel(ms: number): string {
  const seconds = Math.floor(ms / 1000)
  const two = (value: number) => String(Math.floor(value)).padStart(2, '0')
  const clock = `${two((seconds / 60) % 60)}:${two(seconds % 60)}`
  if (seconds <= 3600) return `${two(seconds / 60)}:${two(seconds % 60)}`
  if (seconds <= 86_400) return `${two(seconds / 3600)}:${clock}`
  return `${String(Math.floor(seconds / 86_400)).padStart(3, '0')}:${two((seconds / 3600) % 24)}:${clock}`
}
