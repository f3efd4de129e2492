import type { MeetingSummary } from '@/api/records/meeting/MeetingSummary'
import { MeetingStatus, type NewMeeting } from '@/api/records/meeting/NewMeeting'
import type { TranscriptionSegment } from '@/api/records/meeting/TranscriptionSegment'
import { CustomType } from '@/core/messaging/CustomType'
import { parseCustomMessage } from '@/core/messaging/parseCustomMessage'
import type { Message } from '@/platform/im_engine/records'
import type { Account } from '../accounts'
import { Refusal } from '../Refusal'
import type { World } from '../World'
import type { Recorded } from './Recording'
import { summaryOf } from './sentences'

const MINUTE_MS = 60_000
/** How long before its end a meeting's people are warned. */
const WARNED_BEFORE_MS = 10 * MINUTE_MS
const SUMMARY_TAKES_MS = 5000
const YEAR_MS = 365 * 24 * 60 * MINUTE_MS

type Plan = Omit<NewMeeting, 'id' | 'onlineUsers' | 'creatorId' | 'creatorName' | 'creatorAvatar'>

/** What remains of a meeting after its end: the recording, the transcript, the summary. */
export interface Left {
  recording?: Recorded
  summary?: MeetingSummary
  transcript: TranscriptionSegment[]
}

export interface Meeting extends Plan {
  readonly id: string
  readonly creatorId: string
  /** People who have been in the meeting's room or have entered its password. */
  readonly guests: Set<string>
  /** The names that those who have been in the room had there, by their ids. */
  readonly attendees: Map<string, string>
  readonly left: Left
}

export const isOver = ({ meetingStatus }: Meeting): boolean =>
  meetingStatus === MeetingStatus.ended || meetingStatus === MeetingStatus.cancelled

/** Meetings as they are planned; who is in one now is known by its room. */
export class Meetings {
  private readonly meetings = new Map<string, Meeting>()
  private readonly alarms = new Map<string, () => void>()

  constructor(private readonly world: World) {}

  add(
    { id: creatorId }: Pick<Account, 'id'>,
    { left = { transcript: [] }, ...plan }: Plan & { left?: Left },
  ): Meeting {
    if (this.inRoom(plan.roomId)) throw new Refusal('会议号已被使用')
    const meeting = {
      ...plan,
      id: this.world.newId(),
      creatorId,
      guests: new Set<string>(),
      attendees: new Map(),
      left,
    }
    this.meetings.set(meeting.id, meeting)
    this.watch(meeting)
    this.world.rooms.find(plan.roomId)?.obey(meeting)
    return meeting
  }

  /** Finds a meeting. Everybody who knows its id may see it: the id comes with the invitation. */
  get(id: string): Meeting {
    const meeting = this.meetings.get(id)
    if (!meeting) throw new Refusal('会议不存在')
    return meeting
  }

  inRoom(roomId: string): Meeting | undefined {
    return [...this.meetings.values()].find((meeting) => meeting.roomId === roomId)
  }

  /** The meetings that somebody has attended, was invited to or has created, the last one first. */
  of(userId: string): Meeting[] {
    return [...this.meetings.values()]
      .filter((meeting) => this.isKnown(userId, meeting))
      .sort((one, other) => other.startTime - one.startTime)
  }

  /** The past meetings of a person, the last one first. */
  pastOf(userId: string): Meeting[] {
    return this.of(userId).filter(({ meetingStatus }) => meetingStatus === MeetingStatus.ended)
  }

  /**
   * Whether somebody may enter a meeting, as an invited person or with the right password, which is asked for only
   * once.
   */
  admit(userId: string, id: string, password: string): boolean {
    const meeting = this.get(id)
    if (this.isAdmitted(userId, meeting)) return true
    if (password !== meeting.password) return false
    meeting.guests.add(userId)
    return true
  }

  isAdmitted(userId: string, meeting: Meeting): boolean {
    return !meeting.requirePassword || this.isKnown(userId, meeting)
  }

  /** Whether somebody may see the record of a past meeting. People of the meeting can send it to others. */
  isShownTo(userId: string, meeting: Meeting): boolean {
    return this.isKnown(userId, meeting) || this.wasSent(userId, CustomType.meetingShare, meeting)
  }

  /** Whether somebody has created the meeting, was invited to it or has been there. */
  private isKnown(userId: string, meeting: Meeting): boolean {
    return isInside(userId, meeting) || this.wasSent(userId, CustomType.meetingInvitation, meeting)
  }

  /** Whether somebody who belongs to the meeting has sent this person a message about it. */
  private wasSent(userId: string, customType: number, meeting: Meeting): boolean {
    return this.world.im.logs
      .of(userId)
      .some(
        ({ kind, record }) =>
          kind === 'message' &&
          isInside(record.sendID, meeting) &&
          meetingIn(record, customType) === meeting.id,
      )
  }

  change(userId: string, id: string, plan: Plan) {
    const meeting = this.get(id)
    if (meeting.creatorId !== userId) throw new Refusal('只有创建者可以修改会议')
    // The form can't change the meeting's room, which people may be in, nor its status.
    const { roomId } = meeting
    const isPutOff = meeting.meetingStatus === MeetingStatus.expired && plan.endTime > this.world.clock.now()
    const meetingStatus = isPutOff ? MeetingStatus.notStarted : meeting.meetingStatus
    this.watch(Object.assign(meeting, plan, { roomId, meetingStatus }))
  }

  /** Starts a meeting before somebody enters it. */
  begin(userId: string, id: string) {
    const meeting = this.get(id)
    if (!this.isKnown(userId, meeting)) throw new Refusal('只有参会人可以开始会议')
    this.start(meeting)
  }

  /** Starts a meeting as somebody enters it, even after its planned time. */
  start(meeting: Meeting) {
    if (isOver(meeting) || meeting.meetingStatus === MeetingStatus.running) return
    meeting.meetingStatus = MeetingStatus.running
    this.world.rooms.find(meeting.roomId)?.announce('meetingStarted')
  }

  cancel(userId: string, id: string) {
    const meeting = this.get(id)
    if (meeting.creatorId !== userId) throw new Refusal('只有创建者可以取消会议')
    if (isOver(meeting)) throw new Refusal('会议已结束或已取消')
    this.finish(meeting, MeetingStatus.cancelled)
    this.world.rooms.find(meeting.roomId)?.end()
  }

  extend(userId: string, roomId: string, minutes: number) {
    const meeting = this.inRoom(roomId)
    const room = this.world.rooms.find(roomId)
    if (!meeting || !room?.has(userId) || room.roleOf(userId) === 'guest')
      throw new Refusal('只有主持人可以延长会议')
    meeting.endTime += minutes * MINUTE_MS
    if (meeting.duration) meeting.duration += minutes
    this.watch(meeting)
  }

  /** Writes the summary a moment after the meeting's end. Without a spoken word there is none. */
  summarise({ left, attendees }: Meeting, onReady = () => {}) {
    const { clock } = this.world
    clock.after(SUMMARY_TAKES_MS, () => {
      if (!left.transcript.length) return
      left.summary = summaryOf(left.transcript, attendees, clock.now())
      onReady()
    })
  }

  /** Ends a meeting: nobody can enter it any more. */
  end(meeting: Meeting) {
    if (!isOver(meeting)) this.finish(meeting, MeetingStatus.ended)
  }

  private finish(meeting: Meeting, status: number) {
    this.alarms.get(meeting.id)?.()
    meeting.meetingStatus = status
  }

  /** Tells its room when the end comes near, and ends it then. */
  private watch(meeting: Meeting) {
    this.alarms.get(meeting.id)?.()
    const { id, endTime, roomId, meetingStatus } = meeting
    const { clock, rooms } = this.world
    const left = Math.max(0, endTime - clock.now())
    const isAhead = meetingStatus === MeetingStatus.notStarted || meetingStatus === MeetingStatus.running
    if (!isAhead || left >= YEAR_MS) return
    const undo = [
      clock.after(left, () => {
        if (meeting.meetingStatus === MeetingStatus.notStarted) {
          meeting.meetingStatus = MeetingStatus.expired
          return
        }
        const room = rooms.find(roomId)
        room?.announce('meetingEnded')
        if (room) room.end()
        else this.end(meeting)
      }),
    ]
    if (left > WARNED_BEFORE_MS)
      undo.push(clock.after(left - WARNED_BEFORE_MS, () => rooms.find(roomId)?.announce('meetingEndingSoon')))
    this.alarms.set(id, () => {
      for (const stop of undo) stop()
    })
  }
}

const isInside = (userId: string, { creatorId, guests, participants }: Meeting): boolean =>
  userId === creatorId ||
  guests.has(userId) ||
  participants.some((one) => !one.isGroup && one.userId === userId)

/** The meeting that such a message is about: the form that plans it names it in another way than all others. */
function meetingIn(message: Message, customType: number): unknown {
  const payload = parseCustomMessage(message)
  if (payload?.customType !== customType) return
  const { meetingId, id } = Object(payload.data)
  return meetingId ?? id
}
