import * as z from 'zod/mini'
import { id, oneOf, text, textOf, whole, wholeAmount } from '../atoms'

const RECORDING_STATUSES = ['recording', 'paused', 'merging', 'completed', 'failed', 'deleted'] as const
/** `deleted` also stands for none at all. */
export type RecordingStatus = (typeof RECORDING_STATUSES)[number]

const VIEW_MODES = ['followHost', 'locked', 'activeSpeaker'] as const
export type RecordingViewMode = (typeof VIEW_MODES)[number]

export const RecordingStatus = oneOf(RECORDING_STATUSES, 'deleted')
export const RecordingViewMode = oneOf(VIEW_MODES, 'followHost')

const common = {
  id,
  meetingId: id,
  roomId: id,
  meetingName: text,
  fileUrl: textOf(null),
  thumbnailUrl: textOf(null),
  durationSeconds: whole,
  creatorName: textOf(null),
  creatorAvatar: textOf(null),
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
  startTime: wholeAmount,
  endTime: wholeAmount,
  ownerId: id,
  status: RecordingStatus,
})
export type MeetingRecording = z.infer<typeof MeetingRecording>
