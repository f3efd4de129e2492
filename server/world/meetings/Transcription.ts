import type { TranscriptionSegment } from '@/api/records/meeting/TranscriptionSegment'
import type { World } from '../World'
import type { Meeting } from './Meetings'
import type { Room } from './Room'
import { sentences } from './sentences'

const WORDS_EVERY_MS = 1000
/** How many pieces a sentence arrives in. */
const PIECES = 3

/** Writes down what is said in a meeting, for all to read while it grows. */
export class Transcription {
  private startedBy?: string
  private undo?: () => void

  constructor(
    private readonly world: World,
    private readonly room: Room,
    private readonly meeting: Meeting,
  ) {}

  start(userId: string) {
    if (this.startedBy) return
    this.startedBy = userId
    this.room.tellAll({ action: 'transcriptionStarted', startedBy: userId })
    this.listen()
  }

  /** Ends the transcription. The summary follows a little later, even if everybody has left. */
  stop() {
    if (!this.startedBy) return
    this.startedBy = undefined
    this.undo?.()
    const last = this.segments.at(-1)
    while (last?.isFinal === false) this.goOn(last)
    this.room.tellAll({ action: 'transcriptionStopped' })
    this.world.meetings.summarise(this.meeting, () =>
      this.room.tellAll({ action: 'summaryReady', summary: this.meeting.left.summary }),
    )
  }

  /** The transcription's state, for people who enter the room: it may have begun or ended without them. */
  get status() {
    const { startedBy, segments } = this
    const hasBegun = startedBy || segments.length
    return (
      hasBegun && {
        action: 'transcriptionStatus',
        active: startedBy !== undefined,
        startedBy,
        recentSegments: segments,
      }
    )
  }

  private get segments(): TranscriptionSegment[] {
    return this.meeting.left.transcript
  }

  private listen() {
    this.undo = this.world.clock.after(WORDS_EVERY_MS, () => {
      const last = this.segments.at(-1)
      if (last?.isFinal === false) this.goOn(last)
      else this.begin(last?.userId)
      this.listen()
    })
  }

  /** Begins a sentence. If several people are speaking, they take turns. */
  private begin(lastSpeakerId?: string) {
    const speakers = this.room.speakers
    const speaker = speakers.find(({ userId }) => userId !== lastSpeakerId) ?? speakers[0]
    if (!speaker) return
    const { userId, nickname = '', faceUrl = '' } = speaker
    const segment = {
      segmentId: this.world.newId(),
      userId,
      nickname,
      avatarUrl: faceUrl,
      text: '',
      timestamp: this.world.clock.now(),
      isFinal: false,
    }
    this.segments.push(segment)
    this.goOn(segment)
  }

  private goOn(segment: TranscriptionSegment) {
    const { text } = sentences[(this.segments.length - 1) % sentences.length]!
    segment.text = text.slice(0, segment.text.length + Math.ceil(text.length / PIECES))
    segment.isFinal = segment.text === text
    this.room.tellAll({ action: 'transcriptionUpdate', segments: [segment] })
  }
}
