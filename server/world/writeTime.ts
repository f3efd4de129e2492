/** A moment as the operator writes it, for `readTime`: China's time, wherever the server runs. */
export function writeTime(moment: number): string {
  return new Date(moment + 8 * 3600_000).toISOString().slice(0, 19).replace('T', ' ')
}
