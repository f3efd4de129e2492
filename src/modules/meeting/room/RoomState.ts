import { computed, observable, observableRef, observableShallow } from 'mobx'
import type { RecordingStatus, RecordingViewMode } from '@/api/records/meeting/MeetingRecording'
import type { MeetingSummary } from '@/api/records/meeting/MeetingSummary'
import type { TranscriptionSegment } from '@/api/records/meeting/TranscriptionSegment'
import type { MeetingChatMessage } from '@/live/signalling/signals'
import { clock } from '@/platform/time/clock'
import type { MeetingRoomArgs } from './MeetingRoomArgs'
import { Participant } from './Participant'

/** The content of the largest view in the room. */
export interface Picture {
  user: Participant
  kind: 'camera' | 'screen'
}

/** A message of the room's chat. Where the server hasn't told its time, it has the time at which it came. */
export interface ChatMessage extends MeetingChatMessage {
  timestamp: number
}

/**
 * Everything that is known of a running meeting, and all that its views need. It changes only when the server tells
 * something, when this phone's own microphone, camera or screen share change, or after a command that can't fail.
 */
export class RoomState {
  /** The user of this phone. */
  readonly me: Participant
  /** Everybody in the room, `me` first. */
  @observableShallow accessor onlineUsers: Participant[]
  @observable accessor currentHostId: string
  /** The id of the user whose screen is shared, which may be this phone's user. */
  @observable accessor currentSharerId: string | null = null
  /** Whether this phone shares its screen. */
  @observable accessor isScreenSharing = false
  /** Whether the host has muted everybody. Then guests can't open their microphones. */
  @observable accessor isAllMuted = false
  /** The time when this phone entered, in ms since 1970; null until then. */
  @observable accessor joinedAt: number | null = null
  private readonly formerlyJoinedAt?: number | null
  /** Whether the others can hear the user when the microphone is open. */
  @observable accessor isConnected = false
  /** Whether the meeting goes on in a small card above other pages. */
  @observable accessor isMinimized = false

  @observableShallow accessor chatMessages: ChatMessage[] = []
  @observable accessor unreadChatCount = 0

  /** `deleted` also means that there is no recording. */
  @observable accessor recordingStatus: RecordingStatus = 'deleted'
  /** Whether the host has allowed the user to record although they are a guest. */
  @observable accessor recordingGranted = false
  @observable accessor recordingViewMode: RecordingViewMode = 'followHost'
  @observable accessor recordingMultiStream = false

  @observable accessor isTranscribing = false
  /** True after the server has told that transcription is off. A tip shows then, until the user closes it. */
  @observable accessor transcriptionStopped = false
  /** Whether transcription ran at any time. If so, a summary will follow. */
  @observable accessor hadTranscription = false
  @observableShallow accessor transcriptionSegments: TranscriptionSegment[] = []
  @observableRef accessor meetingSummary: MeetingSummary | null = null

  constructor({ userId, userName, avatarUrl, creatorId, firstJoinedAt }: MeetingRoomArgs) {
    this.me = new Participant(userId)
    this.me.learn({ nickname: userName, faceUrl: avatarUrl ?? null })
    this.onlineUsers = [this.me]
    this.currentHostId = creatorId || userId
    this.formerlyJoinedAt = firstJoinedAt
  }

  find(userId: string | null): Participant | undefined {
    return this.onlineUsers.find((user) => user.userId === userId)
  }

  get host(): Participant | undefined {
    return this.find(this.currentHostId)
  }

  get isHost(): boolean {
    return this.currentHostId === this.me.userId
  }

  get isHostOrAdmin(): boolean {
    return this.isHost || this.me.isAdmin
  }

  /** Whether the user can close the microphone but not open it again. */
  get isMicrophoneLocked(): boolean {
    return this.isAllMuted && !this.isHostOrAdmin
  }

  /** What the largest view shows: a shared screen, otherwise the host's camera. null if there is neither. */
  @computed get picture(): Picture | null {
    const sharer = this.find(this.currentSharerId)
    if (sharer && sharer !== this.me) return { user: sharer, kind: 'screen' }
    return this.host?.hasVideo ? { user: this.host, kind: 'camera' } : null
  }

  /** As `joinedAt`, but a reload doesn't count. */
  get firstJoinedAt(): number | null {
    return this.formerlyJoinedAt ?? this.joinedAt
  }

  get elapsedSeconds(): number {
    return this.firstJoinedAt === null ? 0 : Math.max(0, Math.floor((clock.now - this.firstJoinedAt) / 1000))
  }
}
