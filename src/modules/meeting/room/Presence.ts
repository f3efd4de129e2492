import { isOpen, type MeetingSignalUser, type SignalHandlers, type ToldUser } from '@/live/signalling/signals'
import { serverTime } from '@/platform/time/serverTime'
import { Participant } from './Participant'
import type { RoomPart } from './RoomPart'
import type { RoomState } from './RoomState'

type Told = Partial<ToldUser> & { userId: string }

/**
 * Who is in the room, and whether each of them sends sound and a picture. For the user's own sound and picture this
 * phone knows better than the server.
 */
export class Presence implements RoomPart {
  readonly handlers: SignalHandlers = {
    roomUsers: ({ users, publishingUserIds }) => this.takeAll(users, new Set(publishingUserIds)),
    userJoined: (user) => this.learn(user),
    userLeft: ({ userId }) => this.drop(userId),
    userRemoved: ({ userId }) => this.drop(userId),
    userBlacklisted: ({ targetUserId, blacklisted }) => blacklisted && this.drop(targetUserId),
    userChatMuted: ({ targetUserId, chatMuted }) => {
      const user = this.state.find(targetUserId)
      if (user) user.isChatMuted = chatMuted
    },
    // Some phones don't tell whether their microphone is open. Then it counts as open.
    streamPublished: (user) => this.learn({ ...user, hasAudio: user.hasAudio ?? true }, true),
    streamUnpublished: ({ userId }) => {
      this.learn({ userId, hasAudio: false, hasVideo: false }, false)
      this.endShare(userId)
    },
    streamUpdate: (user) => this.learn(user),
    screenShareStarted: ({ screenSharerId }) => this.beginShare(screenSharerId),
    screenShareStopped: ({ screenSharerId }) => this.endShare(screenSharerId),
    screenShareForceStop: ({ screenSharerId }) => this.beginShare(screenSharerId),
  }

  constructor(private readonly state: RoomState) {}

  /**
   * Takes over the list of everybody in the room, which the server sends each time the phone enters. People who were
   * known keep their objects, so that their views aren't drawn again.
   */
  private takeAll(users: MeetingSignalUser[], publishing: Set<string>) {
    const { state } = this
    state.joinedAt ??= serverTime.now
    // Some servers don't say here who shares a screen. Then whoever did still does.
    const sharer =
      users.find(({ streamType }) => streamType === 'screen') ??
      users.find(({ userId, streamType }) => streamType === null && userId === state.currentSharerId)
    state.currentSharerId = sharer?.userId ?? null
    const isThere = new Set(users.map(({ userId }) => userId))
    for (const { userId } of [...state.onlineUsers]) if (!isThere.has(userId)) this.drop(userId)
    for (const user of users) {
      const isPublishing = publishing.has(user.userId)
      this.learn({ ...user, hasAudio: user.hasAudio ?? isPublishing }, isPublishing)
      // Whoever has no role in the list is a guest by now.
      state.find(user.userId)!.isAdmin = user.role === 'admin'
    }
  }

  private learn(told: Told, isPublishing?: boolean) {
    const { state } = this
    const { userId, streamType, role } = told
    const user = state.find(userId) ?? new Participant(userId)
    user.learn(user === state.me ? { ...told, hasAudio: null, hasVideo: null } : told)
    user.isPublishing = isPublishing ?? (user.isPublishing || isOpen(told))
    if (!state.onlineUsers.includes(user)) state.onlineUsers.push(user)
    if (role === 'host') state.currentHostId = userId
    // This user counted as the host, for example because they planned the meeting, but the server says that they
    // aren't. Then there is no host until the server names one.
    else if (role && userId === state.currentHostId) state.currentHostId = ''
    if (streamType === 'screen') this.beginShare(userId)
    if (streamType === 'camera') this.endShare(userId)
  }

  private drop(userId: string | null) {
    const { state } = this
    if (userId === state.me.userId) return
    state.onlineUsers = state.onlineUsers.filter((user) => user.userId !== userId)
    this.endShare(userId)
  }

  /** Ends any former share too, also if nobody shares from now on. */
  private beginShare(userId: string | null) {
    const { state } = this
    state.currentSharerId = userId
    // Some servers say of a phone only this, not that it sends.
    const sharer = state.find(userId)
    if (sharer) sharer.isPublishing = true
  }

  private endShare(userId: string | null) {
    if (this.state.currentSharerId === userId) this.state.currentSharerId = null
  }
}
