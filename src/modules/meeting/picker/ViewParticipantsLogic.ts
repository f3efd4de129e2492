import type { ParticipantInfo } from '@/api/records/meeting/CreateMeetingParam'

/** Who is in a meeting, to look at only. */
export class ViewParticipantsLogic {
  constructor(readonly participants: ParticipantInfo[]) {}

  /** A group counts with all its members. */
  get totalCount() {
    return this.participants.reduce((sum, { memberCount }) => sum + memberCount, 0)
  }
}
