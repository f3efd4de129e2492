import { keptStay } from '@/live/media/keptStay'
import { OpenPage } from '@/platform/navigation'
import { find, put } from '@/platform/registry'
import { enterRoom } from './enterRoom'
import type { MeetingRoomArgs } from './MeetingRoomArgs'
import { MeetingRoomController } from './MeetingRoomController'

/**
 * Gives a page the controller of the running meeting. After a reload, the first restored page leads the user back into
 * the meeting.
 */
export function bindRoom(args: MeetingRoomArgs) {
  const former = find(OpenPage).isRestored ? keptStay.take<MeetingRoomArgs>('meeting') : undefined
  put(MeetingRoomController, enterRoom(former?.args ?? args, former))
}
