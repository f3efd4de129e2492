import { observableRef } from 'mobx'
import * as z from 'zod/mini'
import { text } from '@/api/records/atoms'
import type { RecordingViewMode } from '@/api/records/meeting/MeetingRecording'
import { LoginSession } from '@/core/session/LoginSession'
import { pauseForNetwork } from '@/platform/connectivity/pauseForNetwork'
import { find } from '@/platform/registry'
import { pause } from '@/platform/time/pause'
import { MeetingLog } from '../log/MeetingLog'
import { lifeWithin } from '../media/lifeWithin'
import { SignalLink, SignalLost } from './SignalLink'
import { type SignalHandlers, type Signals, signals } from './signals'

/** How long each further attempt to come back waits; the last one holds from then on. */
const RETRY_AFTER_S = [1, 2, 4, 8, 15, 20, 30, 45, 60, 90, 120]
/** Some servers take a moment until a subscription holds: who asks at once misses the answer. */
const SUBSCRIBED_AFTER_MS = 200
/** By then the server has told the room what one of its people has asked for. */
const TOLD_WITHIN_MS = 5000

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

/** What a signal has to say, as far as it matters. */
type Told = { [Action in keyof Signals]?: Partial<Signals[Action]> }

const log = (message: string) => MeetingLog.log(`[MeetingSignal] ${message}`)

/**
 * One stay in a meeting's room or a call's, as the server sees it: who is there, and what they tell each other. A lost
 * link comes back by itself, and the others are told again what this phone sends. It ends with `signal`.
 *
 * Whatever is asked for here fails with `SignalLost` while there is no link; its outcome comes as a signal. Commands that
 * answer a promise keep it once the server has told the room so, and fail in the same way if it doesn't: a link outlives
 * its network for a while, and swallows what it is given.
 */
export class MeetingSignalService {
  @observableRef private accessor link: SignalLink | undefined
  private stream: OwnStream | null = null
  /** Hear all that the server tells. */
  private readonly listeners = new Set<(action: string, signal: object) => void>()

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

  async rename(nickname: string) {
    const { userId } = this.member
    await this.command('stream/update', 'streamUpdate', { nickname }, { streamUpdate: { userId, nickname } })
    this.member.nickname = nickname
  }

  /** All, if nobody is named. */
  muteUser(muted: boolean, targetUserId?: string) {
    const muteType = targetUserId ? 'single' : 'all'
    const told = targetUserId ? { muted, userId: targetUserId } : { muted, muteType }
    return this.command('room/mute', 'muteUser', { muteType, muted, targetUserId }, { muteUser: told })
  }

  endMeeting() {
    this.ask('room/end', 'endMeeting')
  }

  transferHost(newHostId: string) {
    const change = { newHostId }
    return this.command('room/transferHost', 'transferHost', change, { hostTransferred: change })
  }

  setRole(targetUserId: string, role: 'admin' | 'guest') {
    const change = { targetUserId, role }
    return this.command('room/setRole', 'setRole', change, { roleChanged: change })
  }

  blacklistUser(targetUserId: string) {
    const change = { targetUserId, blacklisted: true }
    return this.command('room/blacklist', 'blacklistUser', change, { userBlacklisted: change })
  }

  chatMuteUser(targetUserId: string, chatMuted: boolean) {
    const change = { targetUserId, chatMuted }
    return this.command('room/chatMute', 'chatMuteUser', change, { userChatMuted: change })
  }

  removeUser(targetUserId: string) {
    const told = { userRemoved: { userId: targetUserId } }
    return this.command('room/remove', 'removeUser', { targetUserId }, told)
  }

  forceStopShare(targetUserId: string) {
    const told = { screenShareForceStop: { forcedStopUserId: targetUserId } }
    return this.command('screenShare/forceStop', 'forceStopShare', { targetUserId }, told)
  }

  getChatHistory() {
    this.ask('room/chat/history', 'getChatHistory', { userId: undefined, limit: 100 })
  }

  sendChatMessage(content: string) {
    const { userId: senderId, nickname: senderName, faceUrl: senderAvatar } = this.member
    const message = { senderId, senderName, senderAvatar, content, timestamp: Date.now() }
    const told = { chatMessage: { senderId, content } }
    return this.command('room/chat', 'chatMessage', { userId: undefined, ...message }, told)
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

  /** Asks for something, and waits until the server has `told` the room that it's so. */
  private async command(path: string, action: string, body: object, told: Told) {
    const { link } = this
    this.ask(path, action, body)
    const answers = Object.entries(told)
    const waiting = lifeWithin(this.signal)
    let isTold = false
    let hasHeard = false
    const listen = (heard: string, signal: object) => {
      hasHeard = true
      isTold ||= answers.some(([answer, fields]) => answer === heard && agrees(signal, fields))
      if (isTold) waiting.abort()
    }
    this.listeners.add(listen)
    await pause(TOLD_WITHIN_MS, waiting.signal)
    this.listeners.delete(listen)
    waiting.abort()
    if (isTold) return
    // Another link takes its place, and what it still holds counts no more.
    if (!hasHeard && link === this.link) link?.giveUp()
    throw new SignalLost(`The server hasn’t said that it has done it: ${action}`)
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
    let end = () => {}
    const lost = new Promise<void>((resolve) => {
      end = resolve
    })
    const link = await this.open(end)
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

  private async open(onEnd: () => void): Promise<SignalLink> {
    const session = find(LoginSession)
    if (!(await session.isTokenValid())) throw new SignalLost('No valid login')
    this.signal.throwIfAborted()
    const token = session.token!
    const listener = { hear: (message: string) => this.hear(message), onEnd }
    try {
      return await SignalLink.open(token, listener)
    } catch (error) {
      // The server cuts off a token that it refuses, whatever the phone's clock says of it.
      await session.renewRefused(token)
      this.signal.throwIfAborted()
      if (!session.token || session.token === token) throw error
      return SignalLink.open(session.token, listener)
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
      const read = z.parse<z.ZodMiniType<object>>(signals[action], message)
      for (const listen of this.listeners) listen(action, read)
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
const agrees = (signal: object, told: object) =>
  Object.entries(told).every(([key, value]) => Reflect.get(signal, key) === value)
