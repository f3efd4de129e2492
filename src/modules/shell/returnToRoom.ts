import { reaction } from 'mobx'
import { keptStay, type RoomKind } from '@/live/media/keptStay'
import { account } from '@/platform/registry'

const WAYS_BACK: Record<RoomKind, () => Promise<void>> = {
  call: async () => (await import('../call/returnToCall')).returnToCall(),
  meeting: async () => (await import('../meeting/room/returnToMeeting')).returnToMeeting(),
}

/** After a reload, leads a user who was in a meeting room back there as soon as they are signed in. */
export const returnToRoom = (signal: AbortSignal) =>
  reaction(
    () => account.person && keptStay.kind,
    (kind) => kind && WAYS_BACK[kind]().catch((error) => console.warn('Going back into a room:', error)),
    { fireImmediately: true, signal },
  )
