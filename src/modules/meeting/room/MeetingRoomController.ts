import { autorun, observableRef, reaction, runInAction } from 'mobx'
import { toast } from '@/design/overlay/feedback'
import { imTexts } from '@/design/strings/imTexts'
import { MeetingLog } from '@/live/log/MeetingLog'
import { type FormerStay, keptStay } from '@/live/media/keptStay'
import { RoomStay } from '@/live/media/RoomStay'
import { SignalLost } from '@/live/signalling/SignalLink'
import type { Signalling } from '@/live/signalling/Signalling'
import { floatSoundHint } from '@/live/views/SoundHint'
import { connectivity } from '@/platform/connectivity/connectivity'
import { uuid } from '@/platform/device/uuid'
import { phoneLine } from '@/platform/lifecycle/phoneLine'
import { nav } from '@/platform/navigation'
import { MeetingChat } from './chat/MeetingChat'
import { findRoomPage } from './findRoomPage'
import { Leaving } from './leaving/Leaving'
import { MediaControls } from './MediaControls'
import type { MeetingRoomArgs } from './MeetingRoomArgs'
import { Moderation } from './Moderation'
import { Presence } from './Presence'
import { playOthers } from './playOthers'
import { RoomLog } from './RoomLog'
import { joined } from './RoomPart'
import { RoomState } from './RoomState'
import { RecordingControl } from './recording/RecordingControl'
import { Speaking } from './Speaking'
import { Transcription } from './transcription/Transcription'

/** The reasons why the meeting can end on this phone, each with the text that the user is shown. */
const FAREWELLS = {
  left: '',
  destroyed: '主持人已结束会议',
  expired: '会议已到期自动结束',
  removed: '您已被移出会议',
  blacklisted: '您已被主持人拉黑',
  refused: '您已被拉黑，无法进入会议。',
  rejected: '加入会议被拒绝',
  elsewhere: '您已在其他设备进入会议',
  over: '会议已结束',
  lost: '会议结束',
}

/** The endings after which a summary can follow. */
const WITH_SUMMARY: Farewell[] = ['left', 'destroyed', 'expired']

/** The user is told of a lost connection only after this time. A change from one network to another is shorter. */
const NOTABLE_CUT_MS = 3000

export type Farewell = keyof typeof FAREWELLS

export type Command = (signalling: Signalling) => void | Promise<void>

/**
 * The running meeting, from the tap that enters it until it ends on this phone. It goes on while the user is on other
 * pages. `state` holds everything that is known of the meeting, each part (`media`, `chat` …) looks after one subject,
 * and `signal` aborts when the meeting ends.
 */
export class MeetingRoomController {
  readonly state: RoomState
  /** The connection to the room; null until the user has entered. */
  @observableRef accessor stay: RoomStay | null = null
  private readonly stayId: string
  private readonly life = new AbortController()
  readonly media: MediaControls
  readonly moderation: Moderation
  readonly leaving: Leaving
  readonly chat: MeetingChat
  readonly recording: RecordingControl
  readonly transcription: Transcription

  constructor(
    readonly args: MeetingRoomArgs,
    /**
     * How the user was in the meeting before a reload. undefined if they only enter it now, null if they come back but
     * nothing is known of the former stay.
     */
    readonly former?: FormerStay | null,
  ) {
    this.state = new RoomState(args)
    this.stayId = former?.stayId ?? uuid()
    this.media = new MediaControls(this)
    this.moderation = new Moderation(this)
    this.leaving = new Leaving(this)
    this.chat = new MeetingChat(this)
    this.recording = new RecordingControl(this)
    this.transcription = new Transcription(this)
  }

  get signal(): AbortSignal {
    return this.life.signal
  }

  /**
   * Sends a command to the server at once, or not at all. Answers whether the server has carried it out; for commands
   * that it never answers, whether they were sent. False without a connection.
   */
  async ask(something: Command): Promise<boolean> {
    if (!this.stay || !connectivity.isOnline) return false
    try {
      await something(this.stay.signalling)
      return true
    } catch (error) {
      if (error instanceof SignalLost) return false
      throw error
    }
  }

  async enter() {
    const { signal, state, args, stayId, media, moderation, leaving, chat, recording, transcription } = this
    // A call may have come while the page was opening.
    if (!phoneLine.take(signal)) return this.finish()
    // `RoomLog` comes first, because it writes down the state before the signal changes it.
    const parts = [
      new RoomLog(this),
      new Presence(state),
      media,
      moderation,
      leaving,
      chat,
      recording,
      transcription,
    ]
    // This page was restored in a copy of the tab in which the meeting is running. Entering here would throw the user
    // out there.
    if (this.former === null && (await keptStay.isElsewhere())) return this.finish()
    if (signal.aborted) return
    const keep = () => {
      // The user may have taken another name in the meeting.
      const kept = { ...args, userName: state.me.nickname, firstJoinedAt: state.firstJoinedAt }
      return { args: kept, stayId, ...media.current }
    }
    keptStay.keep('meeting', keep, signal)
    await media.askToSpeak()
    if (signal.aborted) return
    try {
      const stay = await RoomStay.join({
        roomId: args.roomId,
        userId: args.userId,
        displayName: args.userName,
        avatarUrl: args.avatarUrl ?? null,
        stayId,
        cameraSide: media.current.cameraSide,
        // `MediaControls` opens microphone and camera later, as far as the host allows it.
        audioMuted: true,
        videoMuted: true,
        handlers: joined(parts),
        onDeviceLost: (kind, reason) => media.tellOfLoss(kind, reason),
        signal,
      })
      this.follow(stay)
    } catch (error) {
      if (!signal.aborted) console.warn('The meeting can’t be entered:', error)
      this.finish('lost')
    }
  }

  /** Ends the meeting on this phone. Only the first call counts. */
  finish(reason: Farewell = 'left') {
    if (this.signal.aborted) return
    MeetingLog.from('MeetingRoom')(`Meeting over: ${reason}`)
    this.life.abort()
    const { hadTranscription, meetingSummary } = this.state
    const isSummaryOnItsWay = hadTranscription && !meetingSummary && WITH_SUMMARY.includes(reason)
    const summary = isSummaryOnItsWay && 'AI总结生成中，请稍后在会议详情查看'
    toast([FAREWELLS[reason], summary].filter(Boolean).join('\n'))
    closeRoomPage()
  }

  private follow(stay: RoomStay) {
    const { signal, state } = this
    const speaking = new Speaking(signal)
    this.stay = stay
    // The user can be in one room only. If they enter another one in another tab, this meeting ends.
    stay.signal.addEventListener('abort', () => this.finish())
    autorun(
      () => {
        const { hasAudio, hasVideo } = stay.local
        const isScreenSharing = stay.screen.isOn
        const isConnected = stay.isPublishing && stay.signalling.isConnected
        runInAction(() => {
          Object.assign(state.me, { hasAudio, hasVideo })
          Object.assign(state, { isScreenSharing, isConnected })
        })
      },
      { signal },
    )
    // The user may be speaking on another page, or without looking at the screen, so a toast tells them that nobody
    // hears them.
    let timer: ReturnType<typeof setTimeout>
    const tell = () => stay.signal.aborted || toast(imTexts.networkAnomaly)
    reaction(
      () => state.isConnected,
      (isConnected) => {
        clearTimeout(timer)
        if (!isConnected) timer = setTimeout(tell, NOTABLE_CUT_MS)
      },
      { signal },
    )
    playOthers(state, stay)
    floatSoundHint(stay)
    stay.hearLevels(
      (userId, level) => {
        const user = state.find(userId)
        if (user) speaking.hear(user, level)
      },
      (userId) => !state.find(userId)?.hasAudio,
    )
  }
}

/** Closes the meeting's page and all pages above it. */
function closeRoomPage() {
  const page = findRoomPage()
  if (!page) return
  nav.backTo('/meeting/room')
  page.close()
}
