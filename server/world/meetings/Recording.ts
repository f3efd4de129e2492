import type { RecordingStatus, RecordingViewMode } from '@/api/records/meeting/MeetingRecording'
import type { World } from '../World'
import type { Film } from './film/Film'
import type { MediaPacket } from './MediaPacket'
import type { Meeting } from './Meetings'
import type { Room } from './Room'

interface Wanted {
  viewMode: RecordingViewMode
  multiStream: boolean
}

/** What is known of a meeting's film. */
export interface Recorded extends Partial<Wanted> {
  fileUrl: string | null
  thumbnailUrl: string | null
  durationSeconds: number
  fileSize: number | null
  /** The recording's state; completed if left out. */
  status?: RecordingStatus
  /** 1 for a film alone, 2 for a film with its transcript; 2 if left out. */
  recordType?: 1 | 2
  recorderId?: string
  /** The film's start, which differs from the meeting's. */
  startTime?: number
  endTime?: number
  /** The stretches that were filmed: since when, and where in the film that is, in ms. */
  spans?: { from: number; at: number }[]
}

/** Whether a recording is still running or paused. */
const isOpen = (status?: RecordingStatus) => status === 'recording' || status === 'paused'

/**
 * Makes the film of a meeting: one person's picture with the voices of all. Begun again after its end it goes on, and a
 * new file holds everything.
 */
export class Recording {
  private film?: Film
  /** The film's length until the last pause. */
  private filmedMs = 0
  /** The person whom a locked recording keeps in view. */
  private lockedId?: string

  constructor(
    private readonly world: World,
    private readonly room: Room,
    private readonly meeting: Meeting,
  ) {}

  start(recorderId: string, wanted: Wanted) {
    const { recorded } = this
    if (isOpen(recorded?.status) || recorded?.status === 'merging') return
    const begun: Recorded = {
      fileUrl: null,
      thumbnailUrl: null,
      durationSeconds: 0,
      fileSize: null,
      startTime: this.now,
      ...recorded,
      ...wanted,
      recorderId,
    }
    this.meeting.left.recording = begun
    this.lockedId = this.room.focusId
    this.roll(begun)
    this.tell('recordingStarted')
  }

  pause() {
    const { recorded } = this
    if (recorded?.status !== 'recording') return
    this.filmedMs = this.position
    recorded.status = 'paused'
    this.tell('recordingPaused')
  }

  resume() {
    const { recorded } = this
    if (recorded?.status !== 'paused') return
    this.roll(recorded)
    this.tell('recordingResumed')
  }

  /** Ends the recording. Writing the file takes a moment. */
  async stop() {
    const { recorded } = this
    if (!recorded || !isOpen(recorded.status)) return
    if (recorded.status === 'recording') this.filmedMs = this.position
    Object.assign(recorded, { status: 'merging', endTime: this.now })
    this.tell('recordingStopped')
    const made = await this.film?.write().catch((error) => console.error(error))
    Object.assign(recorded, made ? this.keep(made) : { status: 'failed' })
    this.tell(made ? 'recordingReady' : 'recordingFailed')
  }

  /** The recording's state, for people who enter the room. */
  get status() {
    const { recorderId: userId, status } = this.recorded ?? {}
    return status && { action: 'recordingStatus', userId, recordingStatus: status }
  }

  /** Something that somebody in the room sends. */
  take(userId: string, { kind, packet, stream }: MediaPacket) {
    const { film, recorded } = this
    if (!film || recorded?.status !== 'recording') return
    const { position } = this
    if (kind === 'audio') return film.voices.add(packet, position)
    if (userId === this.seenId && film.picture.add(packet, position)) stream.askForKeyFrame()
  }

  private roll(recorded: Recorded) {
    recorded.spans = [...(recorded.spans ?? []), { from: this.now, at: this.filmedMs }]
    recorded.status = 'recording'
    // This module brings the codecs, so it is loaded only when somebody records.
    void import('./film/Film').then(({ Film }) => (this.film ??= new Film()))
  }

  private keep({ file, cover, seconds }: NonNullable<Awaited<ReturnType<Film['write']>>>): Partial<Recorded> {
    const { storage, accounts } = this.world
    return {
      fileUrl: storage.keep(file, 'webm'),
      thumbnailUrl: cover
        ? storage.keep(cover, 'webp')
        : (accounts.get(this.meeting.creatorId)?.avatarUrl ?? null),
      fileSize: file.length,
      durationSeconds: Math.round(seconds),
      status: 'completed',
    }
  }

  private get recorded(): Recorded | undefined {
    return this.meeting.left.recording
  }

  private get now(): number {
    return this.world.clock.now()
  }

  /** The film's present length in ms. */
  private get position(): number {
    const { from, at } = this.recorded!.spans!.at(-1)!
    return at + this.now - from
  }

  private get seenId(): string | undefined {
    const { focusId, speakers } = this.room
    if (this.recorded?.viewMode === 'locked') return this.lockedId
    const speaker = this.recorded?.viewMode === 'activeSpeaker' && speakers.find(({ hasVideo }) => hasVideo)
    return speaker ? speaker.userId : focusId
  }

  private tell(action: string) {
    const { recorderId = '', viewMode, multiStream, startTime, fileUrl, durationSeconds } = this.recorded!
    this.room.tellAll({
      action,
      userId: recorderId,
      nickname: this.world.accounts.get(recorderId)?.nickName,
      viewMode,
      multiStream,
      startTs: startTime,
      ossUrl: fileUrl,
      duration: durationSeconds,
    })
  }
}

/** When something was said, on the time line that begins with the film: its pauses are no part of it. */
export function onFilmTime(moment: number, { startTime = 0, spans = [] }: Recorded): number {
  const index = spans.findLastIndex(({ from }) => from <= moment)
  const span = spans[index]
  if (!span) return moment
  return startTime + Math.min(span.at + moment - span.from, spans[index + 1]?.at ?? Number.POSITIVE_INFINITY)
}
