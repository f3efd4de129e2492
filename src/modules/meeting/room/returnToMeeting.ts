import { keptStay } from '@/live/media/keptStay'
import { enterRoom } from './enterRoom'
import { findRoomPage } from './findRoomPage'
import type { MeetingRoomArgs } from './MeetingRoomArgs'

/**
 * After a reload, leads the user back into a meeting that was minimised. If the meeting's page was restored, that page
 * does it.
 */
export function returnToMeeting() {
  const former = findRoomPage() ? null : keptStay.take<MeetingRoomArgs>('meeting')
  if (former) enterRoom(former.args, former)
}
