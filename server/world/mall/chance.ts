/** A number from 0 up to 1 that is always the same for the same text, so that every fresh world is alike. */
export function chance(text: string): number {
  let hash = 2166136261
  for (const character of text) hash = Math.imul(hash ^ character.codePointAt(0)!, 16777619)
  hash = Math.imul(hash ^ (hash >>> 15), 2246822507)
  hash = Math.imul(hash ^ (hash >>> 13), 3266489909)
  return ((hash ^ (hash >>> 16)) >>> 0) / 2 ** 32
}

export const between = (low: number, high: number, text: string) =>
  low + Math.floor(chance(text) * (high - low + 1))
