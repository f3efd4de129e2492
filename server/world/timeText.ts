/** A moment as the operator writes it: China's time, wherever the server runs. */
export function timeText(moment: number): string {
  return new Date(moment + 8 * 3600_000).toISOString().slice(0, 19).replace('T', ' ')
}
