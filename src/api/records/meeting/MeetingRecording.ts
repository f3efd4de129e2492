import * as z from 'zod/mini'
import { id, orNull, text, textOf, truncated } from '../atoms'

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

/** The server writes 1 for yes. */
const isOne = /*#__PURE__*/ z.pipe(
  /*#__PURE__*/ z.transform((value) => (typeof value === 'boolean' ? Number(value) : value)),
  /*#__PURE__*/ z.pipe(
    truncated(0),
    /*#__PURE__*/ z.transform((number) => number === 1),
  ),
)
const moment = /*#__PURE__*/ orNull(truncated(0))

const common = {
  id,
  meetingId: id,
  roomId: id,
  meetingName: text,
  fileUrl: orNull(z.string()),
  thumbnailUrl: orNull(z.string()),
  durationSeconds: truncated(0),
  creatorName: orNull(z.string()),
  creatorAvatar: orNull(z.string()),
  fileSize: moment,
  /** 1 and 2 have a film, others only what was said. */
  recordType: truncated(0),
}

/** A past meeting in the list of what is left of them. */
export const MeetingRecord = z.object({
  ...common,
  startTime: truncated(0),
  endTime: truncated(0),
  creatorId: id,
  status: text,
})
export type MeetingRecord = z.infer<typeof MeetingRecord>

export const MeetingRecording = z.object({
  ...common,
  audioUrl: orNull(z.string()),
  startTime: moment,
  endTime: moment,
  ownerId: id,
  recorderId: orNull(textOf('')),
  status: RecordingStatus,
  viewMode: RecordingViewMode,
  multiStream: isOne,
  lockedUserId: orNull(textOf('')),
  shareToken: orNull(z.string()),
  shareEnabled: isOne,
  shareCreatedAt: moment,
})
export type MeetingRecording = z.infer<typeof MeetingRecording>
