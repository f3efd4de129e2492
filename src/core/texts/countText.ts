/** A large number in a few characters: 9999, 1万, 1.2亿. */
export function countText(count: number): string {
  if (count >= 100_000_000) return `${(count / 100_000_000).toFixed(1)}亿`
  return count < 10_000 ? String(count) : `${Math.round(count / 10_000)}万`
}
