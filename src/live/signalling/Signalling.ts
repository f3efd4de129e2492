import { observableRef } from 'mobx'
import * as z from 'zod/mini'
import { readJson } from '@/api/readJson'
import { text } from '@/api/records/atoms'
import type { RecordingViewMode } from '@/api/records/meeting/MeetingRecording'
import { LoginSession } from '@/core/session/LoginSession'
import { pauseForNetwork } from '@/platform/connectivity/pauseForNetwork'
import { find } from '@/platform/registry'
import { pause } from '@/platform/time/pause'
import { serverTime } from '@/platform/time/serverTime'
import { MeetingLog } from '../log/MeetingLog'
import { lifeWithin } from '../media/lifeWithin'
import { SignalLink, SignalLost } from './SignalLink'
import { type SignalHandlers, type Signals, signals } from './signals'

/** How long to wait before each new attempt to connect. Later attempts use the last value. */
const RETRY_AFTER_S = [1, 2, 4, 8, 15, 20, 30, 45, 60, 90, 120]
/** Some servers need a moment before a subscription works. A question that is sent at once would get no answer. */
const SUBSCRIBED_AFTER_MS = 200
/** How long to wait for the signal that a command has been carried out. */
const TOLD_WITHIN_MS = 5000
/** After such a silence the phone asks something, to hear whether the link still lives. */
const QUIET_MS = 10_000

interface Member {
  roomId: string
  userId: string
  /**
   * The name of this stay. A phone that comes back by itself still has it, so the server can turn away a user who was
   * removed meanwhile. A user who enters anew has another one. Servers that don't know this name ignore it.
   */
  stayId: string
  nickname: string
  faceUrl: string | null
}

/** This phone's stream, as the others in the room are told of it. */
interface OwnStream {
  hasAudio: boolean
  hasVideo: boolean
  streamType?: 'camera' | 'screen'
  streamUrl: string
}

/** The signals that prove that a command was carried out, with the fields that have to match. */
type Told = { [Action in keyof Signals]?: Partial<Signals[Action]> }

const log = MeetingLog.from('MeetingSignal')

/**
 * One stay in the room of a meeting or a call, as the server sees it: who is there, and what they tell each other. A
 * lost link is replaced by itself, and the others are told again what this phone sends. The stay ends with `signal`.
 *
 * Requests fail with `SignalLost` while there is no link, and their results arrive as signals. Commands that return a
 * promise resolve when the server has told the room of the change. If it doesn't, they fail with `SignalLost` too: a
 * link can seem open for a while after its network has gone, and everything that is sent then is lost.
 */
export class Signalling {
  @observableRef private accessor link: SignalLink | undefined
  private stream: OwnStream | null = null
  /** Ends the wait before the next attempt to connect. */
  private connectNow = () => {}
  /** How many signals have arrived. */
  private heard = 0
  /** Whether the server answers questions for the chat's history, as it should. */
  private answersChat = false
  /** Called for every signal that arrives. */
  private readonly listeners = new Set<(action: string, signal: object) => void>()

  constructor(
    private readonly member: Member,
    private readonly handlers: SignalHandlers,
    private readonly signal: AbortSignal,
  ) {
    // A control character could end a frame early, and the room's id comes from an invitation, so from outside.
    if (/\p{Cc}/u.test(member.roomId)) throw new Error('No room has such a name')
  }

  get isConnected(): boolean {
    return this.link !== undefined
  }

  /** Enters the room. Resolves after the first attempt, even if it failed: further attempts follow. */
  async join(): Promise<void> {
    this.signal.addEventListener('abort', () => this.leave())
    await new Promise<void>((resolve) => void this.stay(resolve))
  }

  /** Tells the others what this phone sends from now on; null for nothing. Without a link, as soon as there is one. */
  announce(stream: OwnStream | null) {
    const former = this.stream
    this.stream = stream
    // A phone that can send again has a network again, so it needn't wait for the next attempt.
    if (!this.isConnected && stream) this.connectNow()
    if (!this.isConnected || !(stream || former)) return
    try {
      if (!stream) return void this.endStream()
      if (!former) return this.ask('stream/publish', 'streamPublished', stream)
      const { streamUrl: _, ...changes } = stream
      this.ask('stream/update', 'streamUpdate', changes)
    } catch (error) {
      passOverLoss(error)
    }
  }

  async rename(nickname: string) {
    const { userId } = this.member
    await this.command('stream/update', 'streamUpdate', { nickname }, { streamUpdate: { userId, nickname } })
    this.member.nickname = nickname
  }

  /** Mutes one person, or everybody if no id is given. */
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
    this.ask(...historyOf(100))
  }

  sendChatMessage(content: string) {
    const { userId: senderId, nickname: senderName, faceUrl: senderAvatar } = this.member
    const message = { senderId, senderName, senderAvatar, content, timestamp: serverTime.now }
    // Not the text too: some servers write it in other words, as they tell it to the others.
    const told = { chatMessage: { senderId } }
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

  /** Whatever has ended this phone's stream may have cut the link too. The command finds that out. */
  private async endStream() {
    const { userId } = this.member
    const told = { streamUnpublished: { userId } }
    await this.command('stream/unpublish', 'streamUnpublished', {}, told).catch(passOverLoss)
  }

  private ask(path: string, action: string, body: object = {}) {
    const { roomId, userId, stayId } = this.member
    if (!this.link) {
      log(`Not in room, cannot ${action}`)
      throw new SignalLost('Not in the room')
    }
    const message = { roomId, userId, ...body }
    this.link.send(`/app/${path}`, { action, ...message }, { 'stay-id': stayId })
    log(`${action} sent - ${JSON.stringify(message)}`)
  }

  /** Sends a request and waits until the server has `told` the room of the change. */
  private async command(path: string, action: string, body: object, told: Told) {
    const { link, heard } = this
    this.ask(path, action, body)
    const answers = Object.entries(told)
    const waiting = lifeWithin(this.signal)
    let isTold = false
    const listen = (told: string, signal: object) => {
      isTold ||= answers.some(([answer, fields]) => answer === told && agrees(signal, fields))
      if (isTold) waiting.abort()
    }
    this.listeners.add(listen)
    await pause(TOLD_WITHIN_MS, waiting.signal)
    this.listeners.delete(listen)
    waiting.abort()
    if (isTold) return
    log(`${action} not confirmed`)
    // Nothing at all has arrived, so the link is probably dead. It is given up, and a new one takes its place.
    if (heard === this.heard && link === this.link) link?.giveUp()
    throw new SignalLost(`The server hasn’t said that it has done it: ${action}`)
  }

  /**
   * A link can die unnoticed, even while sound and picture, which take other ways, go on. The server then takes the
   * phone out of the room, and its user would stand outside without knowing it. So after each silence the phone asks
   * for the newest message. A missing answer means something only where such a question was answered before.
   */
  private async watch(link: SignalLink) {
    while (link === this.link && !this.signal.aborted) {
      const { heard } = this
      await pause(QUIET_MS, this.signal)
      if (link !== this.link || this.signal.aborted || heard !== this.heard) continue
      try {
        if (this.answersChat) await this.command(...historyOf(1), { chatHistory: {} })
        else this.ask(...historyOf(1))
      } catch (error) {
        passOverLoss(error)
      }
    }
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
      const waiting = lifeWithin(signal)
      this.connectNow = () => waiting.abort()
      await pauseForNetwork(seconds * 1000, waiting.signal)
      waiting.abort()
    }
  }

  /** Enters the room. The `lost` in its answer resolves when the link is lost. */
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
      // The server doesn't know this phone's stream: it forgets streams when their link ends.
      if (this.stream) this.ask('stream/publish', 'streamPublished', this.stream)
      void this.watch(link)
    } catch (error) {
      this.link = undefined
      link.close()
      throw error
    }
    return {
      lost: lost.then(() => {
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
      // The server closes the link if it refuses the token, even if the token is still valid by the phone's clock.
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
    // Also what can't be read shows that the link lives.
    this.heard++
    try {
      const message = z.parse(Envelope, readJson(text))
      const { action } = message
      log(`Received message - action: ${action} -dto: ${JSON.stringify(message, LOGGED)}`)
      this.answersChat ||= action === 'chatHistory'
      if (!isKnown(action)) return log(`Unknown action: ${action}`)
      const read = z.parse<z.ZodMiniType<object>>(signals[action], message)
      for (const listen of this.listeners) listen(action, read)
      ;(this.handlers[action] as ((signal: unknown) => void) | undefined)?.(read)
    } catch (error) {
      // An unreadable signal, or an error in a handler, mustn't end the meeting.
      console.warn('A signal of the meeting:', error)
      log(`Parse message error: ${(error as Error).message}, body: ${text}`)
    }
  }
}

/** The question for the chat's newest messages. It is the only one that doesn't name its sender. */
const historyOf = (limit: number) =>
  ['room/chat/history', 'getChatHistory', { userId: undefined, limit }] as const

/** Ignores a lost link, for what is told again over the next one. */
function passOverLoss(error: unknown) {
  if (!(error instanceof SignalLost)) throw error
}

/** What is written of a signal. Transcripts and summaries are too long. */
const LOGGED = [
  ...['roomId', 'userId', 'targetUserId', 'newHostId', 'nickname', 'role', 'users', 'publishingUserIds'],
  ...['hasAudio', 'hasVideo', 'streamType', 'streamUrl', 'stream', 'screenSharerId', 'forcedStopUserId'],
  ...['muteType', 'muted', 'chatMuted', 'blacklisted', 'reason', 'success', 'error', 'active', 'startedBy'],
  ...['recordingStatus', 'viewMode', 'multiStream'],
]
const Envelope = z.looseObject({ action: text })
const isKnown = (action: string): action is keyof typeof signals => Object.hasOwn(signals, action)
const agrees = (signal: object, told: object) =>
  Object.entries(told).every(([key, value]) => Reflect.get(signal, key) === value)
