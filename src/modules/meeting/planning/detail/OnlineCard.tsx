import { headCount, type ParticipantInfo } from '@/api/records/meeting/NewMeeting'
import { Card } from '@/design/form/Card'
import { FormRow } from '@/design/form/FormRow'
import { nav } from '@/platform/navigation'
import { ParticipantFaces } from '../../participants/ParticipantFaces'

/** The people who are in the meeting now. */
export const OnlineCard = ({ people }: { people: ParticipantInfo[] }) => (
  <Card>
    <FormRow
      title="会议中"
      value={people.length ? `(${headCount(people)}人)` : '0人'}
      arrow
      onPress={() => nav.to('/meeting/view_participants', people)}
    />
    <ParticipantFaces people={people} />
  </Card>
)
