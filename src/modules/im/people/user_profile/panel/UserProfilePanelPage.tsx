import { Ellipsis, UserRoundPlus } from 'lucide-react'
import { observer } from 'mobx-react-lite'
import { AvatarView } from '@/design/avatar/AvatarView'
import { AppBar } from '@/design/bar/AppBar'
import { GradientButton } from '@/design/button/GradientButton'
import { Switch } from '@/design/form/Switch'
import { Icon } from '@/design/icon/Icon'
import { PageFrame } from '@/design/page/PageFrame'
import { imTexts } from '@/design/strings/imTexts'
import { dayPattern } from '@/modules/im/messages/time/datePatterns'
import { ProfileRow } from '@/modules/im/views/ProfileRow'
import { definePage } from '@/platform/navigation'
import { lazyPut, useController } from '@/platform/registry'
import { formatTime } from '@/platform/time/formatTime'
import type { GroupMemberProfile } from './GroupMemberProfile'
import { UserProfilePanelController } from './UserProfilePanelController'
import styles from './UserProfilePanelPage.module.css'

const UserProfilePanelPage = observer(function UserProfilePanelPage() {
  const panel = useController(UserProfilePanelController)
  const { userInfo, member } = panel
  const more = userInfo.isFriendship && (
    <button
      type="button"
      className={styles.more}
      aria-label={imTexts.friendSetup}
      onClick={() => panel.friendSetup()}
    >
      <Icon of={Ellipsis} size={24} />
    </button>
  )
  return (
    <PageFrame
      appBar={<AppBar title="" actions={more} background="#fff" />}
      background="var(--im-page)"
      padding={0}
      footer={
        userInfo.isFriendship && (
          <>
            <GradientButton background="#fff" color="var(--color-brand)" onPress={() => panel.call()}>
              音视频通话
            </GradientButton>
            <GradientButton onPress={() => panel.toChat()}>发消息</GradientButton>
          </>
        )
      }
    >
      <Person panel={panel} />
      {member && <JoinInfo member={member} />}
      {member?.canManageMember && <Management panel={panel} member={member} />}
      {panel.canViewInfo && (
        <ProfileRow label={imTexts.personalInfo} onPress={() => panel.viewPersonalInfo()} />
      )}
    </PageFrame>
  )
})

interface PanelProps {
  panel: UserProfilePanelController
}
interface MemberProps {
  member: GroupMemberProfile
}

const Person = observer(function Person({ panel }: PanelProps) {
  return (
    <section className={styles.person}>
      <AvatarView url={panel.faceURL} nickname={panel.userInfo.nickname || panel.showName} size={48} />
      <div>
        <h1>{panel.showName}</h1>
        {panel.showsID && (
          <button type="button" onClick={() => panel.copyID()}>
            {panel.userInfo.userID}
          </button>
        )}
      </div>
      {panel.canAdd && (
        <button type="button" className={styles.add} onClick={() => panel.addFriend()}>
          <Icon of={UserRoundPlus} size={21} />
          {imTexts.add}
        </button>
      )}
    </section>
  )
})

/** When and how the member has joined the group. */
const JoinInfo = observer(function JoinInfo({ member }: MemberProps) {
  const { memberInfo, joinMethodText } = member
  const joinTime = memberInfo?.joinTime ?? 0
  if (!joinTime && !joinMethodText) return null
  return (
    <dl className={styles.join}>
      {joinTime > 0 && (
        <>
          <dt>{imTexts.joinGroupDate}</dt>
          <dd>{formatTime(joinTime, dayPattern())}</dd>
        </>
      )}
      {joinMethodText && (
        <>
          <dt>{imTexts.joinGroupMethod}</dt>
          <dd>{joinMethodText}</dd>
        </>
      )}
    </dl>
  )
})

const Management = observer(function Management({ panel, member }: PanelProps & MemberProps) {
  const muteLabel = member.memberMuted ? imTexts.unmute : '禁言'
  return (
    <>
      <ProfileRow label={muteLabel}>
        <Switch on={member.memberMuted} onChange={() => panel.toggleMute()} label={muteLabel} />
      </ProfileRow>
      <ProfileRow label="加入群黑名单" onPress={() => panel.addToGroupBlacklist()} />
    </>
  )
})

export default definePage<'/user_profile_panel'>({
  bind: (args) => lazyPut(UserProfilePanelController, () => new UserProfilePanelController(args)),
  view: UserProfilePanelPage,
})
