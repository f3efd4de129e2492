import { headCount, type ParticipantInfo } from '@/api/records/meeting/NewMeeting'

/** The page that lists the participants of a meeting, without a way to change them. */
export class ViewParticipantsController {
  constructor(readonly participants: ParticipantInfo[]) {}

  get totalCount() {
    return headCount(this.participants)
  }
}
