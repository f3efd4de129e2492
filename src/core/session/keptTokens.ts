import { secureStore } from '@/platform/secure_store/secureStore'
import { Turns } from '@/platform/state/Turns'

const KEYS = [
  'auth_token',
  'im_token',
  'token_expiry',
  'refresh_token',
  // The id of the user to whom the tokens belong; "" until the server has told it.
  'auth_user',
] as const
export type Tokens = Record<(typeof KEYS)[number], string>

const turns = new Turns()

/**
 * The tokens that the device remembers: those of whoever signed in last, in whichever tab. All tabs read and change
 * them, and none sees half a change.
 */
export const keptTokens = {
  read: (): Promise<Tokens> => undisturbed(readAll),

  /**
   * Replaces the stored tokens, or forgets them for null, unless `mayReplace` answers false for the stored ones.
   * Answers whether they were replaced.
   */
  replace: (tokens: Tokens | null, mayReplace = (_: Tokens) => true): Promise<boolean> =>
    undisturbed(async () => {
      if (!mayReplace(await readAll())) return false
      await (tokens ? secureStore.write(tokens) : secureStore.remove(...KEYS))
      return true
    }),
}

async function readAll(): Promise<Tokens> {
  // Where the phone can't be read its user is a guest, until it can.
  const values = await Promise.all(KEYS.map((key) => secureStore.read(key))).catch(() => [])
  return Object.fromEntries(KEYS.map((key, at) => [key, values[at] ?? ''])) as Tokens
}

const undisturbed = <T>(work: () => Promise<T>): Promise<T> => turns.take(() => oneTabAtATime('tokens', work))

/** Runs `work` in one tab at a time. Browsers without locks, and pages without a secure context, run it at once. */
export async function oneTabAtATime<T>(name: string, work: () => Promise<T>): Promise<T> {
  const locks = globalThis.navigator?.locks
  if (!locks) return work()
  let hasBegun = false
  const begin = () => {
    hasBegun = true
    return work()
  }
  try {
    return await locks.request(name, begin)
  } catch (error) {
    if (hasBegun) throw error
    // A browser that refuses all site data refuses its locks, too.
    return work()
  }
}
