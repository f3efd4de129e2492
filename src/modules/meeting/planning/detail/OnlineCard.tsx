import type { ParticipantInfo } from '@/api/records/meeting/CreateMeetingParam'
import { AvatarView } from '@/im_common/avatar/AvatarView'
import { nav } from '@/platform/navigation'
import { XFormBanner } from '@/x_app_design/form/XFormBanner'
import { XFormColumn } from '@/x_app_design/form/XFormColumn'
import styles from './OnlineCard.module.css'

/** Who is in the meeting now. */
export function OnlineCard({ people }: { people: ParticipantInfo[] }) {
  const count = people.reduce((sum, { memberCount }) => sum + memberCount, 0)
  return (
    <XFormColumn>
      <XFormBanner
        title="会议中"
        value={people.length ? `(${count}人)` : '0人'}
        arrow
        onPress={() => nav.to('/meeting/view_participants', people)}
      />
      {people.length > 0 && (
        <div className={styles.faces} data-scroll-x>
          {people.map(({ userId, faceUrl, nickname, isGroup }) => (
            <AvatarView key={userId} url={faceUrl} nickname={nickname} isGroup={isGroup} size={36} />
          ))}
        </div>
      )}
    </XFormColumn>
  )
}
