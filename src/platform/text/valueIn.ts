import { withoutTurns } from './withoutTurns'

// What servers and other phones have written, in whichever way. null: it is missing, or makes no sense. No DOM here.

/** Names, codes and ids come as numbers too. An empty text is none. */
export const textIn = (given: unknown): string | null =>
  given === undefined || typeof given === 'object' ? null : withoutTurns(String(given)) || null

/** Some servers send numbers as texts, to lose no decimal. */
export function numberIn(given: unknown): number | null {
  const read = typeof given === 'string' && given.trim() ? Number(given) : given
  return typeof read === 'number' && Number.isFinite(read) ? read : null
}

/** A yes comes as true, 1, "1" or "TRUE". */
export function flagIn(given: unknown): boolean | null {
  if (typeof given === 'string') return /^(1|true)$/i.test(given)
  return typeof given === 'boolean' || typeof given === 'number' ? Boolean(given) : null
}
