import { headCount, type ParticipantInfo } from '@/api/records/meeting/NewMeeting'
import { nav } from '@/platform/navigation'
import { XFormBanner } from '@/x_app_design/form/XFormBanner'
import { XFormColumn } from '@/x_app_design/form/XFormColumn'
import { ParticipantFaces } from '../../participants/ParticipantFaces'

/** Who is in the meeting now. */
export const OnlineCard = ({ people }: { people: ParticipantInfo[] }) => (
  <XFormColumn>
    <XFormBanner
      title="会议中"
      value={people.length ? `(${headCount(people)}人)` : '0人'}
      arrow
      onPress={() => nav.to('/meeting/view_participants', people)}
    />
    <ParticipantFaces people={people} />
  </XFormColumn>
)
