import { observableRef } from 'mobx'
import * as z from 'zod/mini'
import { text } from '@/api/records/atoms'
import type { RecordingViewMode } from '@/api/records/meeting/MeetingRecording'
import { UserInfoService } from '@/core/session/UserInfoService'
import { pauseForNetwork } from '@/platform/connectivity/pauseForNetwork'
import { find } from '@/platform/registry'
import { pause } from '@/platform/time/pause'
import { MeetingFileLogger } from '../log/MeetingFileLogger'
import { SignalLink, SignalLost } from './SignalLink'
import { type SignalHandlers, signals } from './signals'

/** How long each further attempt to come back waits; the last one holds from then on. */
const RETRY_AFTER_S = [1, 2, 4, 8, 15, 20, 30, 45, 60, 90, 120]
/** Some servers take a moment until a subscription holds: who asks at once misses the answer. */
const SUBSCRIBED_AFTER_MS = 200

export interface Member {
  roomId: string
  userId: string
  nickname: string
  faceUrl: string | null
}

/** What this phone sends to the room. */
interface OwnStream {
  hasAudio: boolean
  hasVideo: boolean
  streamType?: 'camera' | 'screen'
  streamUrl: string
}

const log = (message: string) => MeetingFileLogger.log(`[MeetingSignal] ${message}`)

/**
 * One stay in a meeting's room or a call's, as the server sees it: who is there, and what they tell each other. A lost
 * link comes back by itself, and the others are told again what this phone sends. It ends with `signal`.
 *
 * Whatever is asked for here fails with `SignalLost` while there is no link; its outcome comes as a signal.
 */
export class MeetingSignalService {
  @observableRef private accessor link: SignalLink | undefined
  private stream: OwnStream | null = null

  constructor(
    private readonly member: Member,
    private readonly handlers: SignalHandlers,
    private readonly signal: AbortSignal,
  ) {
    // They end frames, and rooms are named by invitations.
    if (/\p{Cc}/u.test(member.roomId)) throw new Error('No room has such a name')
  }

  get isConnected(): boolean {
    return this.link !== undefined
  }

  /** Resolves after the first attempt, even if that failed: others follow. */
  async join(): Promise<void> {
    this.signal.addEventListener('abort', () => this.leave())
    await new Promise<void>((resolve) => void this.stay(resolve))
  }

  /** Tells the others what this phone sends from now on; null for nothing. Without a link, as soon as it is back. */
  announce(stream: OwnStream | null) {
    const former = this.stream
    this.stream = stream
    if (!this.isConnected || !(stream || former)) return
    try {
      if (!stream) return this.ask('stream/unpublish', 'streamUnpublished')
      if (!former) return this.ask('stream/publish', 'streamPublished', stream)
      const { streamUrl: _, ...changes } = stream
      this.ask('stream/update', 'streamUpdate', changes)
    } catch (error) {
      if (!(error instanceof SignalLost)) throw error
    }
  }

  rename(nickname: string) {
    this.ask('stream/update', 'streamUpdate', { nickname })
    this.member.nickname = nickname
  }

  /** All, if nobody is named. */
  muteUser(muted: boolean, targetUserId?: string) {
    this.ask('room/mute', 'muteUser', { muteType: targetUserId ? 'single' : 'all', muted, targetUserId })
  }

  endMeeting() {
    this.ask('room/end', 'endMeeting')
  }

  transferHost(newHostId: string) {
    this.ask('room/transferHost', 'transferHost', { newHostId })
  }

  setRole(targetUserId: string, role: 'admin' | 'guest') {
    this.ask('room/setRole', 'setRole', { targetUserId, role })
  }

  blacklistUser(targetUserId: string) {
    this.ask('room/blacklist', 'blacklistUser', { targetUserId, blacklisted: true })
  }

  chatMuteUser(targetUserId: string, chatMuted: boolean) {
    this.ask('room/chatMute', 'chatMuteUser', { targetUserId, chatMuted })
  }

  removeUser(targetUserId: string) {
    this.ask('room/remove', 'removeUser', { targetUserId })
  }

  forceStopShare(targetUserId: string) {
    this.ask('screenShare/forceStop', 'forceStopShare', { targetUserId })
  }

  getChatHistory() {
    this.ask('room/chat/history', 'getChatHistory', { userId: undefined, limit: 100 })
  }

  /** It is shown when it comes back. */
  sendChatMessage(content: string) {
    const { userId: senderId, nickname: senderName, faceUrl: senderAvatar } = this.member
    const message = { senderId, senderName, senderAvatar, content, timestamp: Date.now() }
    this.ask('room/chat', 'chatMessage', { userId: undefined, ...message })
  }

  startTranscription() {
    this.ask('room/transcription/start', 'startTranscription')
  }

  stopTranscription() {
    this.ask('room/transcription/stop', 'stopTranscription')
  }

  startRecording(viewMode: RecordingViewMode, multiStream: boolean) {
    const { nickname, faceUrl } = this.member
    this.ask('room/recording/start', 'startRecording', { nickname, faceUrl, viewMode, multiStream })
  }

  stopRecording() {
    this.ask('room/recording/stop', 'stopRecording')
  }

  pauseRecording() {
    this.ask('room/recording/pause', 'pauseRecording')
  }

  resumeRecording() {
    this.ask('room/recording/resume', 'resumeRecording')
  }

  private ask(path: string, action: string, body: object = {}) {
    if (!this.link) throw new SignalLost('Not in the room')
    const { roomId, userId } = this.member
    this.link.send(`/app/${path}`, { action, roomId, userId, ...body })
    log(`${action} sent - roomId=${roomId}`)
  }

  private async stay(onTried: () => void) {
    const { signal } = this
    for (let attempt = 0; !signal.aborted; attempt++) {
      try {
        const { lost } = await this.enter()
        onTried()
        await lost
        attempt = 0
      } catch (error) {
        log(`Connect error: ${(error as Error).message}`)
      }
      onTried()
      if (signal.aborted) return
      const seconds = RETRY_AFTER_S[Math.min(attempt, RETRY_AFTER_S.length - 1)]!
      log(`Schedule signal reconnect in ${seconds}s (attempt=${attempt + 1})`)
      await pauseForNetwork(seconds * 1000, signal)
    }
  }

  /** Gives, once we are in the room, what resolves when the link is lost. */
  private async enter(): Promise<{ lost: Promise<void> }> {
    const { signal, member } = this
    const session = find(UserInfoService)
    if (!(await session.isTokenValid())) throw new SignalLost('No valid login')
    signal.throwIfAborted()
    let end = () => {}
    const lost = new Promise<void>((resolve) => {
      end = resolve
    })
    const link = await SignalLink.open(session.token!, { hear: (message) => this.hear(message), onEnd: end })
    try {
      signal.throwIfAborted()
      link.subscribe(`sub-room-${member.roomId}`, `/topic/room/${member.roomId}`)
      await pause(SUBSCRIBED_AFTER_MS, signal)
      signal.throwIfAborted()
      this.link = link
      this.ask('room/join', 'joinRoom', { nickname: member.nickname, faceUrl: member.faceUrl ?? undefined })
      // With the link the server has forgotten it, or has never heard of it.
      if (this.stream) this.ask('stream/publish', 'streamPublished', this.stream)
    } catch (error) {
      this.link = undefined
      link.close()
      throw error
    }
    return {
      lost: lost.then(() => {
        log('WebSocket connection closed')
        this.link = undefined
      }),
    }
  }

  private leave() {
    const { link } = this
    if (!link) return
    // The link may have been cut a moment ago.
    try {
      this.ask('room/leave', 'leaveRoom')
    } catch {}
    link.close()
  }

  private hear(text: string) {
    if (this.signal.aborted) return
    try {
      const message = z.parse(Envelope, JSON.parse(text))
      log(`Received message - action: ${message.action}`)
      const { action } = message
      if (!isKnown(action)) return
      const read = z.parse<z.ZodMiniType>(signals[action], message)
      ;(this.handlers[action] as ((signal: unknown) => void) | undefined)?.(read)
    } catch (error) {
      // One message that can't be read, or a slip in what hears it, ends no meeting.
      console.warn('A signal of the meeting:', error)
      log(`Parse message error: ${(error as Error).message}, body: ${text}`)
    }
  }
}

const Envelope = z.looseObject({ action: text, roomId: text })
const isKnown = (action: string): action is keyof typeof signals => Object.hasOwn(signals, action)
