import { keptStay } from '@/live/media/keptStay'
import { enterRoom } from './enterRoom'
import { findRoomPage } from './findRoomPage'
import type { MeetingRoomArgs } from './MeetingRoomArgs'

/** Leads back into a meeting that goes on in small. Where its page is back, that one does. */
export function returnToMeeting() {
  const former = findRoomPage() ? null : keptStay.take<MeetingRoomArgs>('meeting')
  if (former) enterRoom(former.args, former)
}
