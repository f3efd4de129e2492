import * as z from 'zod/mini'
import { amount, flag, id, listOf, needed, numeric, text, textOf, whole, wholeOf } from '../atoms'

/** Somebody who is invited, or a whole group. */
export const ParticipantInfo = z.object({
  userId: needed,
  faceUrl: text,
  nickname: text,
  /** 1 for a person. */
  memberCount: wholeOf(1),
  isGroup: flag,
})
export type ParticipantInfo = z.infer<typeof ParticipantInfo>

/** How many people they are: a group counts with all its members. */
export const headCount = (participants: readonly ParticipantInfo[]): number =>
  participants.reduce((sum, { memberCount }) => sum + memberCount, 0)

export const MeetingStatus = { notStarted: 0, running: 1, ended: 2, cancelled: 3, expired: 4 } as const
/** Whether those who come are muted; by itself once there are more than six. */
export const MuteOnEntryMode = { disabled: 0, enabled: 1, autoWhenLarge: 2 } as const

/** A meeting as its creator plans it, and as it is sent. */
export const MeetingPlan = z.object({
  /** null until the server has it. */
  id: textOf(null),
  meetingName: text,
  roomId: needed,
  startTime: numeric,
  endTime: numeric,
  /** In minutes; 0 has no end. */
  duration: whole,
  meetingStatus: whole,
  requirePassword: flag,
  password: textOf(null),
  muteOnEntryMode: whole,
  allowAddParticipants: flag,
  participants: listOf(ParticipantInfo),
  subject: textOf(null),
  meetingType: whole,
  creatorId: id,
  creatorName: textOf(null),
  creatorAvatar: textOf(null),
})
export type MeetingPlan = z.infer<typeof MeetingPlan>

const MINUTE_MS = 60_000
const YEAR_MINUTES = 365 * 24 * 60

/** When a meeting of so many minutes ends. What has no end is over after a year. */
export const endTimeOf = (startTime: number, duration: number) =>
  startTime + (duration || YEAR_MINUTES) * MINUTE_MS

/** A meeting as the server keeps it. */
export const NewMeeting = /*#__PURE__*/ z.pipe(
  /*#__PURE__*/ z.extend(MeetingPlan, {
    endTime: amount,
    /** Who is there now. */
    onlineUsers: listOf(ParticipantInfo),
  }),
  /*#__PURE__*/ z.transform(({ endTime, ...meeting }) => ({
    ...meeting,
    endTime: endTime ?? endTimeOf(meeting.startTime, meeting.duration),
  })),
)
export type NewMeeting = z.infer<typeof NewMeeting>

/** A new meeting, from what somebody has chosen for it. */
export const newPlan = (
  data: Omit<MeetingPlan, 'id' | 'endTime' | 'meetingStatus' | 'meetingType'>,
): MeetingPlan =>
  // Read again, its keys stand in the order in which everybody writes them.
  MeetingPlan.parse({
    ...data,
    id: null,
    endTime: endTimeOf(data.startTime, data.duration),
    meetingStatus: MeetingStatus.notStarted,
    meetingType: 1,
  })
