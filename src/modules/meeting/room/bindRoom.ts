import { keptStay } from '@/live/media/keptStay'
import { OpenPage } from '@/platform/navigation'
import { find, put } from '@/platform/registry'
import { enterRoom } from './enterRoom'
import type { MeetingRoomArgs } from './MeetingRoomArgs'
import { MeetingRoomController } from './MeetingRoomController'

/** Gives a page the meeting that runs. The first one that a reload brings back leads its user back in. */
export function bindRoom(args: MeetingRoomArgs) {
  const former = find(OpenPage).isRestored ? keptStay.take('meeting') : undefined
  put(MeetingRoomController, enterRoom(args, former))
}
