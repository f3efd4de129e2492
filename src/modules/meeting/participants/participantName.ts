import type { ParticipantInfo } from '@/api/records/meeting/NewMeeting'

/** What somebody in a meeting is called, also without a name. */
export const participantName = ({ nickname, userId }: Pick<ParticipantInfo, 'nickname' | 'userId'>) =>
  nickname || `用户${userId.slice(0, 8)}`
