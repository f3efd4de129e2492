/** A number of tokens in a few characters: 999, 1.2K, 3.4M. */
export function tokenText(count: number): string {
  if (count >= 1_000_000) return `${(count / 1_000_000).toFixed(1)}M`
  return count >= 1000 ? `${(count / 1000).toFixed(1)}K` : String(count)
}
