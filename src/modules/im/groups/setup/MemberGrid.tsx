import { Minus, Plus } from 'lucide-react'
import { observer } from 'mobx-react-lite'
import { AvatarView } from '@/design/avatar/AvatarView'
import { FormRow } from '@/design/form/FormRow'
import { Icon } from '@/design/icon/Icon'
import { imTexts } from '@/design/strings/imTexts'
import { Role } from '@/platform/im_engine/codes'
import type { GroupMembersInfo } from '@/platform/im_engine/records'
import { nav } from '@/platform/navigation'
import type { GroupSetupController } from './GroupSetupController'
import styles from './MemberGrid.module.css'

const COLUMNS = 5
const MAX_MEMBERS = 9
/** Managers see fewer faces, because the buttons to add and to remove members need room. */
const MAX_MEMBERS_FOR_MANAGERS = 8

/** The first members of a group. Managers also get buttons to add and to remove members. */
export const MemberGrid = observer(function MemberGrid({ setup }: { setup: GroupSetupController }) {
  const { groupID, memberList, groupInfo, isOwnerOrAdmin } = setup.group
  const room = isOwnerOrAdmin ? MAX_MEMBERS_FOR_MANAGERS : MAX_MEMBERS
  const cells = Math.min(groupInfo?.memberCount ?? 0, room) + (isOwnerOrAdmin ? 2 : 0)
  return (
    <section className={styles.members} style={{ '--rows': Math.ceil(cells / COLUMNS) }}>
      <FormRow
        title="群组成员"
        value="更多"
        arrow
        className={styles.more}
        onPress={() => nav.to('/group_member_list', { groupID })}
      />
      <div className={styles.grid}>
        {memberList.slice(0, room).map((member) => (
          <Member key={member.userID} member={member} onPress={() => setup.viewMemberInfo(member)} />
        ))}
        {isOwnerOrAdmin && memberList.length > 0 && (
          <>
            <button
              type="button"
              className={styles.tile}
              aria-label="添加成员"
              onClick={() => setup.addMember()}
            >
              <Icon of={Plus} size={20} weight={1.5} />
            </button>
            <button
              type="button"
              className={styles.tile}
              aria-label={imTexts.removeGroupMember}
              onClick={() => setup.removeMember()}
            >
              <Icon of={Minus} size={20} weight={1.5} />
            </button>
          </>
        )}
      </div>
    </section>
  )
})

function Member({ member, onPress }: { member: GroupMembersInfo; onPress: () => void }) {
  return (
    <button type="button" className={styles.member} onClick={onPress}>
      <AvatarView url={member.faceURL} nickname={member.nickname} size={42} />
      {member.roleLevel > Role.member && (
        <em>{member.roleLevel === Role.owner ? imTexts.groupOwner : imTexts.groupAdmin}</em>
      )}
      <span>{member.nickname}</span>
    </button>
  )
}
