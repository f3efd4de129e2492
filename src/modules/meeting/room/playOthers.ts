import { autorun, reaction } from 'mobx'
import type { RoomStay } from '@/live/media/RoomStay'
import type { Participant } from './Participant'
import type { RoomState } from './RoomState'

/**
 * People are played in groups of this size, with a pause between the groups, because a full room would overload a slow
 * phone.
 */
const BATCH = 3
const BATCH_EVERY_MS = 200

/**
 * Plays the sound of everybody who sends, and the picture only of the person in the largest view. Ends with the stay.
 */
export function playOthers(state: RoomState, stay: RoomStay) {
  const { signal, remoteUsers } = stay
  const isSeen = (user: Participant) =>
    state.picture?.user === user && !state.isMinimized && !state.isScreenSharing
  const isPlayed = (user: Participant) => remoteUsers.get(user.userId)?.receivesVideo === isSeen(user)
  const toPlay = () =>
    state.onlineUsers.filter((user) => user !== state.me && user.isPublishing && !isPlayed(user))

  autorun(
    () => {
      for (const userId of remoteUsers.keys()) if (!state.find(userId)?.isPublishing) stay.unsubscribe(userId)
    },
    { signal },
  )
  // The person in the largest view is played at once, without waiting for a group.
  reaction(
    () => toPlay().find(isSeen),
    (user) => user && void stay.subscribe(user.userId, true),
    { signal, fireImmediately: true },
  )
  reaction(
    toPlay,
    (users) => {
      for (const user of users.slice(0, BATCH)) void stay.subscribe(user.userId, isSeen(user))
    },
    { signal, fireImmediately: true, delay: BATCH_EVERY_MS },
  )
}
