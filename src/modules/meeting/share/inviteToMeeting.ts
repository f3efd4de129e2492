import { type MeetingPlan, MeetingStatus, type ParticipantInfo } from '@/api/records/meeting/NewMeeting'
import { CustomType } from '@/core/messaging/CustomType'
import { sendToChosen } from '@/core/messaging/sendToChosen'
import { imEngine } from '@/platform/im_engine'
import { serverTime } from '@/platform/time/serverTime'

const HALF_HOUR_MS = 30 * 60_000

/**
 * The content of an invitation: a planned meeting, which has an `id`, or a running one as `invitationFromRoom`
 * describes it.
 */
type MeetingInvitation = Omit<MeetingPlan, 'id'> & ({ id: string | null } | { meetingId: string })

/** The running meeting, and the user who invites others to it. */
interface Room {
  meetingId: string
  roomId: string
  roomTitle: string
  hostId: string
  userName: string
  avatarUrl: string
}

/** An invitation to a running meeting. `participants` are all chosen people, also those who are in the room already. */
export function invitationFromRoom(room: Room, participants: ParticipantInfo[]): MeetingInvitation {
  const startTime = serverTime.now
  return {
    meetingId: room.meetingId,
    meetingName: room.roomTitle,
    roomId: room.roomId,
    startTime,
    endTime: startTime + HALF_HOUR_MS,
    duration: 30,
    meetingStatus: MeetingStatus.running,
    requirePassword: false,
    password: null,
    muteOnEntryMode: 0,
    allowAddParticipants: true,
    participants,
    subject: null,
    meetingType: 0,
    creatorId: room.hostId,
    creatorName: room.userName,
    creatorAvatar: room.avatarUrl,
  }
}

/**
 * Sends the invitation to these people and groups, one after the other. If it doesn't reach one of them, the next one
 * follows.
 */
export async function inviteToMeeting(invitation: MeetingInvitation, people: readonly ParticipantInfo[]) {
  const data = JSON.stringify({ customType: CustomType.meetingInvitation, data: invitation })
  const push = { title: '会议邀请', desc: invitation.meetingName, ex: 'meeting' }
  for (const { userId, isGroup } of people) {
    const checkedList = [isGroup ? { groupID: userId } : { userID: userId }]
    await sendToChosen({ checkedList }, () => imEngine.createCustomMessage({ data, description: '' }), push)
  }
}
