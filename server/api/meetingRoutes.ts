import * as z from 'zod/mini'
import type { Meeting } from '../world/meetings/Meetings'
import { onFilmTime } from '../world/meetings/Recording'
import { Refusal } from '../world/Refusal'
import type { World } from '../world/World'
import { id, line, pageOf, paging, text } from './inputs'
import { nothing, route } from './route'

const moment = z.int().check(z.gte(0))
const plan = z.object({
  meetingName: line,
  roomId: line.check(z.minLength(1)),
  startTime: moment,
  endTime: moment,
  duration: z.int().check(z.gte(0)),
  meetingStatus: z.int(),
  requirePassword: z.boolean(),
  password: z.nullable(line),
  muteOnEntryMode: z.int(),
  allowAddParticipants: z.boolean(),
  participants: z.array(
    z.object({
      userId: line,
      faceUrl: line,
      nickname: line,
      memberCount: z.int(),
      isGroup: z.boolean(),
    }),
  ),
  subject: z.nullable(text),
  meetingType: z.int(),
})

export const meetingRoutes = [
  route('POST /app/meeting/add', plan, ({ user, input, world }) => ({
    id: world.meetings.add(user, { ...input, meetingStatus: 0 }).id,
  })),

  route('POST /app/meeting/update', z.extend(plan, { id }), ({ user, input: { id, ...changed }, world }) =>
    world.meetings.change(user.id, id, changed),
  ),

  route('GET /app/meeting/info', z.object({ id }), ({ user, input, world }) => {
    const { left: _, guests: __, attendees: ___, ...meeting } = world.meetings.get(input.id)
    const onlineUsers = world.rooms.find(meeting.roomId)?.participants ?? []
    // Only the creator sees the password, in the meeting's form. Others have to enter it.
    const password = meeting.creatorId === user.id ? meeting.password : null
    return { ...meeting, password, ...creatorOf(meeting, world), onlineUsers }
  }),

  route('POST /app/meeting/admit', z.object({ id, password: text }), ({ user, input, world }) =>
    world.meetings.admit(user.id, input.id, input.password),
  ),

  route(
    'GET /app/meeting/updateStatus',
    z.object({ id, status: z.enum(['1', '3']) }),
    ({ user, input, world }) => {
      if (input.status === '3') world.meetings.cancel(user.id, input.id)
      else world.meetings.begin(user.id, input.id)
    },
  ),

  route(
    'POST /app/meeting/extendDuration',
    z.object({ roomId: id, extendMinutes: z.coerce.number().check(z.int(), z.gte(1), z.lte(1440)) }),
    ({ user, input, world }) => world.meetings.extend(user.id, input.roomId, input.extendMinutes),
  ),

  route('GET /app/meeting/record/list', nothing, ({ user, world }) =>
    world.meetings
      .pastOf(user.id)
      .filter(({ left }) => left.recording || left.transcript.length)
      .map((meeting) => recordOf(meeting, world)),
  ),

  route('GET /app/meeting/my-recordings', z.object(paging), ({ user, input, world }) => {
    const own = world.meetings
      .of(user.id)
      .filter(
        ({ creatorId, left }) => left.recording && [creatorId, left.recording.recorderId].includes(user.id),
      )
    return { records: pageOf(own, input).list.map((meeting) => recordOf(meeting, world)) }
  }),

  route('GET /app/meeting/record/detail', z.object({ meetingId: id }), ({ user, input, world }) => {
    const meeting = shownMeeting(user.id, input.meetingId, world)
    return meeting.left.recording ? recordOf(meeting, world) : null
  }),

  route('GET /app/meeting/summary', z.object({ meetingId: id }), ({ user, input, world }) => {
    const { id: meetingId, left } = shownMeeting(user.id, input.meetingId, world)
    return left.summary ? { meetingId, ...left.summary } : null
  }),

  route('POST /app/meeting/summary/regenerate', z.object({ meetingId: id }), ({ user, input, world }) => {
    const meeting = shownMeeting(user.id, input.meetingId, world)
    if (meeting.creatorId !== user.id) throw new Refusal('只有创建者可以重新生成总结')
    world.meetings.summarise(meeting)
  }),

  route('GET /app/meeting/transcription', z.object({ meetingId: id }), ({ user, input, world }) => {
    const { transcript, recording } = shownMeeting(user.id, input.meetingId, world).left
    return {
      segments: transcript.map((segment) => ({
        ...segment,
        timestamp: recording ? onFilmTime(segment.timestamp, recording) : segment.timestamp,
      })),
    }
  }),
]

/**
 * The record of a past meeting. Only people who were invited or took part may see it, and those to whom they have
 * sent it.
 */
function shownMeeting(userId: string, id: string, { meetings }: World): Meeting {
  const meeting = meetings.get(id)
  if (!meetings.isShownTo(userId, meeting)) throw new Refusal('会议记录不存在')
  return meeting
}

function creatorOf({ creatorId }: Pick<Meeting, 'creatorId'>, { accounts }: World) {
  const creator = accounts.get(creatorId)
  return { creatorName: creator?.nickName, creatorAvatar: creator?.avatarUrl }
}

/** The record of a past meeting, for the list and for the meeting's own page. */
function recordOf(meeting: Meeting, world: World) {
  const { id, roomId, meetingName, startTime, endTime, creatorId, left } = meeting
  const { spans: _, ...recording } = left.recording ?? {}
  return {
    id,
    meetingId: id,
    roomId,
    meetingName,
    startTime,
    endTime,
    creatorId,
    ownerId: creatorId,
    ...creatorOf(meeting, world),
    status: 'completed',
    recordType: left.recording ? 2 : 0,
    ...recording,
  }
}
