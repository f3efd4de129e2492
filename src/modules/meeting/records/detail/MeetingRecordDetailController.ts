import { computed, observable, reaction, when } from 'mobx'
import * as z from 'zod/mini'
import { Apis } from '@/api/Apis'
import type { MeetingRecord, MeetingRecording, RecordingStatus } from '@/api/records/meeting/MeetingRecording'
import { toPlainText } from '@/api/records/meeting/summaryTexts'
import { copyNotice } from '@/design/overlay/copyNotice'
import { clipboard } from '@/platform/clipboard'
import { nav, OpenPage } from '@/platform/navigation'
import { FilmPlayer } from '@/platform/player'
import { find } from '@/platform/registry'
import { ShareToSheet } from '../../share/ShareToSheet'
import { sendMeetingShare } from '../../share/sendMeetingShare'
import { leftOf } from '../leftOf'
import { type Sentence, sentenceAt, sentenceOf } from './Sentence'

/** The `recordType`s that have a film, and those that have a transcript. */
const WITH_FILM = [1, 2]
const WITH_TRANSCRIPT = [0, 2]

const UNMADE: Partial<Record<RecordingStatus, string>> = {
  merging: '回放正在合成中，请稍后查看',
  failed: '回放合成失败',
}

/**
 * The recording of one past meeting with its summary and its transcript. While the film plays, the transcript follows
 * it.
 */
export class MeetingRecordDetailController {
  @observable accessor tabIndex = 0
  /** The index of the sentence that is being said, or was said last; -1 before the first one. */
  @observable accessor currentIndex = -1
  readonly player = new FilmPlayer()
  private readonly page = find(OpenPage)
  readonly recording = leftOf(this, Apis.meetingRecordDetail, this.page.signal)
  readonly summary = leftOf(this, Apis.meetingSummary, this.page.signal)
  readonly transcript = leftOf(this, Apis.meetingTranscription, this.page.signal)

  /** `given` is a record from a list, or only the id of the meeting. */
  constructor(private readonly given: MeetingRecord | string) {}

  onInit() {
    const { signal } = this.page
    this.page.keep(this, z.object({ tabIndex: z.number() }))
    if (this.record === null || this.hasFilm) void this.recording.reload()
    when(
      () => this.record !== null,
      () => this.loadTexts(),
      { signal },
    )
    reaction(
      () => this.film,
      (film) => {
        if (!film?.fileUrl) return
        this.player.element.poster = film.thumbnailUrl ?? ''
        this.player.load(film.fileUrl)
      },
      { signal },
    )
    reaction(
      () => sentenceAt(this.player.positionMs, this.sentences),
      (index) => {
        if (index >= 0) this.currentIndex = index
      },
      { signal },
    )
    reaction(
      () => nav.topPage === this.page,
      (isSeen) => {
        if (!isSeen) this.player.pause()
      },
      { signal },
    )
  }

  onClose() {
    this.player.dispose()
  }

  get meetingId(): string {
    const { given } = this
    return typeof given === 'string' ? given : given.meetingId
  }

  /** The record; null until it is loaded, if only the meeting's id was given. */
  @computed get record(): MeetingRecord | null {
    const { film, given } = this
    const listed = typeof given === 'string' ? null : given
    if (!film) return listed
    const { fileUrl, thumbnailUrl, durationSeconds, fileSize, recordType, status } = film
    const { ownerId: creatorId, startTime, endTime } = film
    const known = listed ?? { ...film, creatorId, startTime: startTime ?? 0, endTime: endTime ?? 0 }
    return { ...known, fileUrl, thumbnailUrl, durationSeconds, fileSize, recordType, status }
  }

  get hasFilm(): boolean {
    return this.record !== null && WITH_FILM.includes(this.record.recordType)
  }

  /** Why the film can't be played. null if it can, and while that isn't known. */
  @computed get videoError(): string | null {
    const { value, failure } = this.recording
    if (failure) return `加载失败: ${(failure as Error).message}`
    if (!value) return null
    if (!value.found) return '回放不存在'
    const { fileUrl, status } = value.found
    if (!fileUrl) return UNMADE[status] ?? '回放文件不存在'
    return this.player.phase === 'failed' ? '播放失败: 播放错误' : null
  }

  @computed get sentences(): Sentence[] {
    const start = this.film?.startTime ?? this.record?.startTime ?? 0
    return (this.transcript.value?.found ?? []).map((segment) => sentenceOf(segment, start))
  }

  /** How many were there. The transcript knows only those who spoke. */
  get attendeeCount(): number {
    const speakers = new Set(this.sentences.map(({ userId }) => userId).filter(Boolean))
    return Math.max(speakers.size, this.summary.value?.found?.participants.length ?? 0)
  }

  /** Plays the film from this sentence on. */
  seekToSegment(index: number) {
    this.player.seek(this.sentences[index]!.positionMs)
    void this.player.play()
  }

  async shareMeeting() {
    const { record } = this
    const chat = await ShareToSheet.show()
    if (!record || !chat || chat === 'forward') return
    const { durationSeconds: duration, status: meetingStatus } = record
    await sendMeetingShare({ ...record, duration, meetingStatus }, { checkedList: [chat] })
  }

  async copySummary() {
    const summary = this.summary.value?.found
    if (!summary) return
    await clipboard.write(toPlainText(summary))
    copyNotice.show()
  }

  private get film(): MeetingRecording | null {
    return this.recording.value?.found ?? null
  }

  private loadTexts() {
    void this.summary.reload()
    if (WITH_TRANSCRIPT.includes(this.record!.recordType)) void this.transcript.reload()
    else this.transcript.value = { found: [] }
  }
}
