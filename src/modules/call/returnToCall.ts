import { Messaging } from '@/core/messaging/Messaging'
import { Calls } from '@/live/calls/Calls'
import { keptStay } from '@/live/media/keptStay'
import { find } from '@/platform/registry'
import type { KeptCallArgs } from './CallController'

/** Leads the user back into the call that ran before a reload. */
export async function returnToCall() {
  await find(Messaging).ready()
  const former = keptStay.take<KeptCallArgs>('call')
  if (!former) return
  const { args, ...back } = former
  const { running, ...page } = args
  const calls = find(Calls)
  void calls.show(calls.resume(running), { ...page, back })
}
