import { keptStay } from '@/im_live/media/keptStay'
import { nav } from '@/platform/navigation'
import type { CallArgs, KeptCallArgs } from './CallController'

/** Leads back into the call that ran when the application was loaded anew. */
export async function returnToCall() {
  const former = keptStay.take<KeptCallArgs>('call')
  if (!former) return
  const { hasAudio, hasVideo } = former
  const { running, ...args } = former.args
  void nav.to('/call', { ...args, back: { running, hasAudio, hasVideo } } satisfies CallArgs)
}
