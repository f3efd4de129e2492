import type { ParticipantInfo } from '@/api/records/meeting/NewMeeting'

/** A participant's name, or a text in its place if they have none. */
export const participantName = ({ nickname, userId }: Pick<ParticipantInfo, 'nickname' | 'userId'>) =>
  nickname || `用户${userId.slice(0, 8)}`
