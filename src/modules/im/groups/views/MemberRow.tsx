import type { ReactNode } from 'react'
import { AvatarView } from '@/design/avatar/AvatarView'
import { Radio } from '@/design/form/Radio'
import { imTexts } from '@/design/strings/imTexts'
import { Role } from '@/platform/im_engine/codes'
import type { GroupMembersInfo } from '@/platform/im_engine/records'
import styles from './MemberRow.module.css'

interface Props {
  member: GroupMembersInfo
  /** Whether the row is chosen. Without it, the row has no mark. */
  isChosen?: boolean
  /** Stands at the end of the row and takes its own taps. */
  children?: ReactNode
  onPress: () => void
}

/** One member of a group in a list. */
export const MemberRow = ({ member, isChosen, children, onPress }: Props) => (
  <div className={styles.row}>
    <button type="button" aria-pressed={isChosen} onClick={onPress}>
      {isChosen !== undefined && <Radio selected={isChosen} />}
      <AvatarView url={member.faceURL} nickname={member.nickname} />
      <span className={styles.name}>{member.nickname}</span>
      {member.roleLevel > Role.member && (
        <em data-role={member.roleLevel}>
          {member.roleLevel === Role.owner ? imTexts.groupOwner : imTexts.groupAdmin}
        </em>
      )}
    </button>
    {children}
  </div>
)
