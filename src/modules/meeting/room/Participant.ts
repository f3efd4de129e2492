import { observable } from 'mobx'
import type { ToldUser } from '@/live/signalling/signals'
import { participantName } from '../participants/participantName'

/** A person in the room. Every field can be observed by itself, so that a change draws only what shows that field. */
export class Participant {
  @observable accessor nickname = ''
  @observable accessor avatarUrl: string | null = null
  @observable accessor isAdmin = false
  /** Whether the host has forbidden the person to write and to speak. */
  @observable accessor isChatMuted = false
  /** Whether the person's phone sends at all, even with microphone and camera closed. Only then can it be played. */
  @observable accessor isPublishing = false
  /** Whether the person's microphone is open. */
  @observable accessor hasAudio = false
  @observable accessor hasVideo = false
  /** Whether the person's sound is loud: see `Speaking`. */
  @observable accessor isLoud = false

  constructor(readonly userId: string) {}

  get displayName(): string {
    return participantName(this)
  }

  get isSpeaking(): boolean {
    return this.hasAudio && this.isLoud
  }

  /** Takes over the fields that a signal contains. The other ones stay. */
  learn(told: Partial<ToldUser>) {
    this.nickname = told.nickname ?? this.nickname
    this.avatarUrl = told.faceUrl ?? this.avatarUrl
    if (told.role) this.isAdmin = told.role === 'admin'
    this.isChatMuted = told.chatMuted ?? this.isChatMuted
    this.hasAudio = told.hasAudio ?? this.hasAudio
    this.hasVideo = told.hasVideo ?? this.hasVideo
  }
}
