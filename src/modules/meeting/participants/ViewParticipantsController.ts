import { headCount, type ParticipantInfo } from '@/api/records/meeting/NewMeeting'

/** Who is in a meeting, to look at only. */
export class ViewParticipantsController {
  constructor(readonly participants: ParticipantInfo[]) {}

  get totalCount() {
    return headCount(this.participants)
  }
}
