import * as z from 'zod/mini'
import { id, orNull, text, truncated, whole, wholeAmount } from '../atoms'

const RECORDING_STATUSES = ['recording', 'paused', 'merging', 'completed', 'failed', 'deleted'] as const
/** `deleted` also stands for none at all. */
export type RecordingStatus = (typeof RECORDING_STATUSES)[number]

const VIEW_MODES = ['followHost', 'locked', 'activeSpeaker'] as const
export type RecordingViewMode = (typeof VIEW_MODES)[number]

/** One of these words; the `other` for any text that isn't among them. */
const oneOf = /*#__NO_SIDE_EFFECTS__*/ <T extends string>(words: readonly T[], other: T) =>
  z.pipe(
    text,
    z.transform((word) => words.find((one) => one === word) ?? other),
  )

export const RecordingStatus = /*#__PURE__*/ oneOf(RECORDING_STATUSES, 'deleted')
export const RecordingViewMode = /*#__PURE__*/ oneOf(VIEW_MODES, 'followHost')

const moment = /*#__PURE__*/ orNull(truncated(0))

const common = {
  id,
  meetingId: id,
  roomId: id,
  meetingName: text,
  fileUrl: orNull(text),
  thumbnailUrl: orNull(text),
  durationSeconds: whole,
  creatorName: orNull(text),
  creatorAvatar: orNull(text),
  fileSize: wholeAmount,
  /** 1 and 2 have a film, others only what was said. */
  recordType: whole,
}

/** A past meeting in the list of what is left of them. */
export const MeetingRecord = z.object({
  ...common,
  startTime: whole,
  endTime: whole,
  creatorId: id,
  status: text,
})
export type MeetingRecord = z.infer<typeof MeetingRecord>

export const MeetingRecording = z.object({
  ...common,
  startTime: moment,
  endTime: moment,
  ownerId: id,
  status: RecordingStatus,
})
export type MeetingRecording = z.infer<typeof MeetingRecording>

/** How many recordings a page of the user's own ones has. */
export const RECORDINGS_PAGE = 20
