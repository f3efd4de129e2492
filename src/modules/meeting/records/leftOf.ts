import { Loaded, type LoadOptions } from '@/design/refresh/Loaded'
import { account } from '@/platform/registry'

interface Asked {
  meetingId: string
  userId: string
}

/**
 * Something that is left of a meeting: its film, its summary or what was said. An answer of nothing is an answer too:
 * what there is of it comes under `found`.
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
