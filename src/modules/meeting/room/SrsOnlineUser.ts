import { observable } from 'mobx'
import type { MeetingSignalUser } from '@/live/signalling/signals'
import { participantName } from '../participants/participantName'

/** Somebody in the room. What changes about him draws only anew what shows just that. */
export class SrsOnlineUser {
  @observable accessor nickname = ''
  @observable accessor avatarUrl: string | null = null
  @observable accessor isAdmin = false
  /** He may neither write nor speak. */
  @observable accessor isChatMuted = false
  /** His phone sends, be it with microphone and camera off: he can be played. */
  @observable accessor isPublishing = false
  /** His microphone is open. */
  @observable accessor hasAudio = false
  @observable accessor hasVideo = false
  /** See `Speaking`. */
  @observable accessor isLoud = false

  constructor(readonly userId: string) {}

  get displayName(): string {
    return participantName(this)
  }

  get isSpeaking(): boolean {
    return this.hasAudio && this.isLoud
  }

  /** Takes over what a message says of him; the rest stays. */
  learn(told: Partial<MeetingSignalUser>) {
    this.nickname = told.nickname ?? this.nickname
    this.avatarUrl = told.faceUrl ?? this.avatarUrl
    if (told.role) this.isAdmin = told.role === 'admin'
    this.isChatMuted = told.chatMuted ?? this.isChatMuted
    this.hasAudio = told.hasAudio ?? this.hasAudio
    this.hasVideo = told.hasVideo ?? this.hasVideo
  }
}
