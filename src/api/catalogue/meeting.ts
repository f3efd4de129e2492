import * as z from 'zod/mini'
import { get, of, post } from '../endpoint'
import { flag, needed, orNull, partOf } from '../records/atoms'
import { listUnder, pageUnder } from '../records/listUnder'
import { MeetingRecord, MeetingRecording } from '../records/meeting/MeetingRecording'
import { MeetingSummary } from '../records/meeting/MeetingSummary'
import { type MeetingPlan, NewMeeting } from '../records/meeting/NewMeeting'
import { TranscriptionSegment } from '../records/meeting/TranscriptionSegment'

export const meetingAdd = post('/app/meeting/add', {
  body: of<MeetingPlan>(),
  data: z.object({ id: needed }),
})
export const meetingUpdate = post('/app/meeting/update', {
  body: of<MeetingPlan>(),
})
/** 1: the meeting starts; 3: its creator cancels it. */
export const meetingUpdateStatus = get('/app/meeting/updateStatus', {
  cache: false,
  query: of<{ id: string; status: 1 | 3 }>(),
})
export const meetingInfo = get('/app/meeting/info', { query: of<{ id: string }>(), data: NewMeeting })
/**
 * Whether one may enter it: without a password (""), as who was invited, or with this one, which is then remembered.
 */
export const meetingAdmit = post('/app/meeting/admit', {
  body: of<{ id: string; password: string }>(),
  data: flag,
})
export const meetingExtendDuration = post('/app/meeting/extendDuration', {
  query: of<{ extendMinutes: number; roomId: string }>(),
})
export const meetingRecordList = get('/app/meeting/record/list', {
  query: of<{ userId: string }>(),
  data: listUnder(['records'], MeetingRecord),
})
/** null when nobody recorded it. */
export const meetingRecordDetail = get('/app/meeting/record/detail', {
  query: of<{ meetingId: string; userId: string }>(),
  data: orNull(MeetingRecording),
})
export const meetingMyRecordings = get('/app/meeting/my-recordings', {
  query: of<{ userId: string; page: number; size: number }>(),
  data: pageUnder(['records'], MeetingRecording),
})
export const meetingSummary = get('/app/meeting/summary', {
  query: of<{ meetingId: string; userId: string }>(),
  data: partOf(MeetingSummary),
})
export const meetingSummaryRegenerate = post('/app/meeting/summary/regenerate', {
  query: of<{ meetingId: string; userId: string }>(),
})
export const meetingTranscription = get('/app/meeting/transcription', {
  query: of<{ meetingId: string; userId: string }>(),
  data: listUnder(['segments'], TranscriptionSegment),
})
