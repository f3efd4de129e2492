import { type MeetingPlan, MeetingStatus, type ParticipantInfo } from '@/api/records/meeting/NewMeeting'
import { CustomType } from '@/core/messaging/CustomType'
import { sendToChosen } from '@/modules/im/messages/sendToChosen'
import { imEngine } from '@/platform/im_engine'

const HALF_HOUR_MS = 30 * 60_000

/** What an invitation carries: the meeting as it was planned, which has an `id`, or as `invitationFromRoom` words it. */
type MeetingInvitation = Omit<MeetingPlan, 'id'> & ({ id: string | null } | { meetingId: string })

/** The running meeting, and who invites from within it. */
interface Room {
  meetingId: string
  roomId: string
  roomTitle: string
  hostId: string
  userName: string
  avatarUrl: string
}

/** Into a meeting that runs already. `participants` are all that were chosen, also those who are there. */
export function invitationFromRoom(room: Room, participants: ParticipantInfo[]): MeetingInvitation {
  const startTime = Date.now()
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

/** Sends an invitation to each of these people and groups, one after the other. Whom it doesn't reach is left out. */
export async function inviteToMeeting(invitation: MeetingInvitation, people: readonly ParticipantInfo[]) {
  const data = JSON.stringify({ customType: CustomType.meetingInvitation, data: invitation })
  const push = { title: '会议邀请', desc: invitation.meetingName, ex: 'meeting' }
  for (const { userId, isGroup } of people) {
    const checkedList = [isGroup ? { groupID: userId } : { userID: userId }]
    await sendToChosen({ checkedList }, () => imEngine.createCustomMessage({ data, description: '' }), push)
  }
}
