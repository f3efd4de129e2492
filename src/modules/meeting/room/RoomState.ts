import { computed, observable, observableRef, observableShallow } from 'mobx'
import type { RecordingStatus, RecordingViewMode } from '@/api/records/meeting/MeetingRecording'
import type { MeetingSummary } from '@/api/records/meeting/MeetingSummary'
import type { TranscriptionSegment } from '@/api/records/meeting/TranscriptionSegment'
import type { MeetingChatMessage } from '@/live/signalling/signals'
import { clock } from '@/platform/time/clock'
import type { MeetingRoomArgs } from './MeetingRoomArgs'
import { SrsOnlineUser } from './SrsOnlineUser'

/** What the room's largest view shows. */
export interface Picture {
  user: SrsOnlineUser
  kind: 'camera' | 'screen'
}

/**
 * All that is known of a running meeting, and all that its views draw. Only the server's messages change it, this phone's
 * own media, and what is already certain when it is asked for.
 */
export class RoomState {
  /** Whoever uses this phone. */
  readonly me: SrsOnlineUser
  /** Everybody who is there, `me` first. */
  @observableShallow accessor onlineUsers: SrsOnlineUser[]
  @observable accessor currentHostId: string
  /** Whose screen the others see, the user's included. */
  @observable accessor currentSharerId: string | null = null
  /** This phone gives its screen. */
  @observable accessor isScreenSharing = false
  /** The host has muted everybody: guests can't open their microphones. */
  @observable accessor isAllMuted = false
  /** When the user came in, in ms since 1970; null while he is still on his way. */
  @observable accessor joinedAt: number | null = null
  /** The others can hear the user, if his microphone is open. */
  @observable accessor isConnected = false
  /** The meeting goes on in a small card above the other pages. */
  @observable accessor isMinimized = false

  @observableShallow accessor chatMessages: MeetingChatMessage[] = []
  @observable accessor unreadChatCount = 0

  /** `deleted` for none at all. */
  @observable accessor recordingStatus: RecordingStatus = 'deleted'
  /** The host lets the user record, though he is a guest. */
  @observable accessor recordingGranted = false
  @observable accessor recordingViewMode: RecordingViewMode = 'followHost'
  @observable accessor recordingMultiStream = false

  @observable accessor isTranscribing = false
  /** It ran and was switched off: the room says so until somebody closes the tip. */
  @observable accessor transcriptionStopped = false
  /** It ran at some time: a summary will follow. */
  @observable accessor hadTranscription = false
  @observableShallow accessor transcriptionSegments: TranscriptionSegment[] = []
  @observableRef accessor meetingSummary: MeetingSummary | null = null

  constructor({ userId, userName, avatarUrl, creatorId }: MeetingRoomArgs) {
    this.me = new SrsOnlineUser(userId)
    this.me.learn({ nickname: userName, faceUrl: avatarUrl ?? null })
    this.onlineUsers = [this.me]
    this.currentHostId = creatorId || userId
  }

  find(userId: string | null): SrsOnlineUser | undefined {
    return this.onlineUsers.find((user) => user.userId === userId)
  }

  get host(): SrsOnlineUser | undefined {
    return this.find(this.currentHostId)
  }

  get isHost(): boolean {
    return this.currentHostId === this.me.userId
  }

  get isHostOrAdmin(): boolean {
    return this.isHost || this.me.isAdmin
  }

  /** The user can close his microphone, but not open it. */
  get isMicrophoneLocked(): boolean {
    return this.isAllMuted && !this.isHostOrAdmin
  }

  /** Somebody's screen goes before the host's camera; null when there are only faces to show. */
  @computed get picture(): Picture | null {
    const sharer = this.find(this.currentSharerId)
    if (sharer && sharer !== this.me) return { user: sharer, kind: 'screen' }
    return this.host?.hasVideo ? { user: this.host, kind: 'camera' } : null
  }

  get elapsedSeconds(): number {
    return this.joinedAt === null ? 0 : Math.max(0, Math.floor((clock.now - this.joinedAt) / 1000))
  }
}
