import { Loaded, type LoadOptions } from '@/design/refresh/Loaded'
import { account } from '@/platform/registry'

interface Asked {
  meetingId: string
  userId: string
}

/**
 * Loads a part of a past meeting: its recording, its summary or its transcript. The answer is in `found`, which is
 * empty if the meeting has no such part; a `value` of null means that nothing is loaded yet.
 */
export const leftOf = <T>(
  meeting: { readonly meetingId: string },
  endpoint: (asked: Asked, options: LoadOptions) => Promise<T>,
  signal: AbortSignal,
) =>
  new Loaded(async (options) => {
    const { meetingId } = meeting
    return { found: await endpoint({ meetingId, userId: account.person }, options) }
  }, signal)
