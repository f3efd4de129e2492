/*
 * Shows one group's name, picture, day of creation, some of its members and its ID, with a button
 * that enters the chat or asks to join. The page reads the group record that its controller holds
 * and leaves the button's work to `enterGroup`. Parts of that record may not be known yet, so the
 * button, the date and the members each wait for their own data.
 */
import { Clock3, Ellipsis } from 'lucide-react'
import { observer } from 'mobx-react-lite'
import { AvatarView } from '@/design/avatar/AvatarView'
import { AppBar } from '@/design/bar/AppBar'
import { GradientButton } from '@/design/button/GradientButton'
import { Icon } from '@/design/icon/Icon'
import { PageFrame } from '@/design/page/PageFrame'
import { fill } from '@/design/strings/fill'
import { imTexts } from '@/design/strings/imTexts'
import { dayPattern } from '@/modules/im/messages/time/datePatterns'
import type { GroupProfile } from '@/modules/im/records/groups/GroupProfile'
import { definePage } from '@/platform/navigation'
import { lazyPut, useController } from '@/platform/registry'
import { formatTime } from '@/platform/time/formatTime'
import { GroupProfilePanelController } from './GroupProfilePanelController'
import styles from './GroupProfilePanelPage.module.css'

/** The page shows one row of faces. If there are more members, the last place says so. */
const FACES = 7

const GroupProfilePanelPage = observer(function GroupProfilePanelPage() {
  const panel = useController(GroupProfilePanelController)
  // `isJoinedGroup` has three values: while it is null there is no button, since its label would
  // be a guess. `isGone` also removes the button and puts a notice in the place of the date.
  const { groupID, groupInfo, isJoinedGroup, isGone } = panel.group
  return (
    <PageFrame
      appBar={<AppBar title="" background="#fff" />}
      background="var(--im-page)"
      padding={0}
      footer={
        isJoinedGroup !== null &&
        !isGone && (
          <GradientButton className={styles.enter} onPress={() => panel.enterGroup()}>
            {isJoinedGroup ? imTexts.enterGroup : imTexts.applyJoin}
          </GradientButton>
        )
      }
    >
      <section className={styles.base}>
        <AvatarView url={groupInfo?.faceURL} nickname={groupInfo?.groupName} isGroup size={48} />
        <div>
          <h1>{groupInfo?.groupName}</h1>
          {isGone && <p>该群聊不存在或已解散</p>}
          {!isGone && groupInfo && groupInfo.createTime > 0 && (
            <p>
              <Icon of={Clock3} size={12} />
              {formatTime(groupInfo.createTime, dayPattern())}
            </p>
          )}
        </div>
      </section>
      <Members group={panel.group} />
      <dl className={styles.id}>
        <dt>{imTexts.groupID}</dt>
        <dd>{groupID}</dd>
      </dl>
    </PageFrame>
  )
})

/**
 * The number in the heading is the group's own `memberCount`, not the length of the loaded list,
 * so it may be larger than what the faces suggest.
 */
const Members = observer(function Members({ group }: { group: GroupProfile }) {
  const { memberList, groupInfo } = group
  if (!memberList.length) return null
  // With 7 members all 7 faces show. With 8, the slice takes 6 and the dots fill the seventh
  // place, so the row keeps to 7 items.
  const hasMore = memberList.length > FACES
  return (
    <section className={styles.members}>
      <h2>
        {imTexts.groupMember}
        {groupInfo && <span>{fill(imTexts.nPerson, groupInfo.memberCount)}</span>}
      </h2>
      <div className={styles.faces}>
        {memberList.slice(0, hasMore ? FACES - 1 : FACES).map(({ userID, faceURL, nickname }) => (
          <AvatarView key={userID} url={faceURL} nickname={nickname} />
        ))}
        {hasMore && (
          <span className={styles.more}>
            <Icon of={Ellipsis} size={24} />
          </span>
        )}
      </div>
    </section>
  )
})

export default definePage<'/group_profile_panel'>({
  bind: (args) => lazyPut(GroupProfilePanelController, () => new GroupProfilePanelController(args)),
  view: GroupProfilePanelPage,
})
