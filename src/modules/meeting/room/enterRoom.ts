import { reaction } from 'mobx'
import type { FormerStay } from '@/live/media/keptStay'
import { find } from '@/platform/registry'
import { findRoomPage } from './findRoomPage'
import { floatMeeting } from './leaving/MeetingFloat'
import type { MeetingRoomArgs } from './MeetingRoomArgs'
import { MeetingRoomController } from './MeetingRoomController'
import { RunningMeeting } from './RunningMeeting'

/** Gives the running meeting, if there is one, whatever `args` say. Otherwise enters the meeting of `args`. */
export function enterRoom(args: MeetingRoomArgs, former?: FormerStay | null): MeetingRoomController {
  const running = find(RunningMeeting)
  if (running.room) return running.room
  const room = new MeetingRoomController(args, former)
  running.follow(room)
  reaction(
    () => !findRoomPage(),
    (isAway) => {
      room.state.isMinimized = isAway
      if (isAway) floatMeeting(room)
    },
    { signal: room.signal, fireImmediately: true },
  )
  void room.enter()
  return room
}
