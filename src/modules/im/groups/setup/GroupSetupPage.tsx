import { ChevronRight, Ellipsis, QrCode } from 'lucide-react'
import { observer } from 'mobx-react-lite'
import { AppBar } from '@/design/bar/AppBar'
import { GradientButton } from '@/design/button/GradientButton'
import { askToConfirm } from '@/design/dialog/askToConfirm'
import { Icon } from '@/design/icon/Icon'
import { toast } from '@/design/overlay/feedback'
import { PageFrame } from '@/design/page/PageFrame'
import { imTexts } from '@/design/strings/imTexts'
import { copy } from '@/design/text/copy'
import { StillNotifyConfig } from '@/modules/im/records/conversations/StillNotifyConfig'
import { definePage, nav } from '@/platform/navigation'
import { lazyPut, useController } from '@/platform/registry'
import { SetupRow, SwitchRow } from '../views/SetupRow'
import { SetupSection } from '../views/SetupSection'
import { GroupSetupController } from './GroupSetupController'
import styles from './GroupSetupPage.module.css'
import { MemberGrid } from './MemberGrid'

interface Props {
  setup: GroupSetupController
}

const GroupSetupPage = observer(function GroupSetupPage() {
  const setup = useController(GroupSetupController)
  const { group, conversationInfo } = setup
  const { groupID, groupInfo, isJoinedGroup, isOwnerOrAdmin } = group
  const manage = isOwnerOrAdmin && (
    <button
      type="button"
      className={styles.manage}
      aria-label="群设置"
      onClick={() => nav.to('/group_manage', { groupID })}
    >
      <Icon of={Ellipsis} size={22} />
    </button>
  )
  return (
    <PageFrame
      appBar={<AppBar title={groupInfo?.groupName ?? conversationInfo.showName} actions={manage} />}
      padding={[4, 10, 40, 10]}
      footer={<Footer setup={setup} />}
    >
      {isJoinedGroup && <MemberGrid setup={setup} />}
      <SetupSection>
        <GroupRows setup={setup} />
        <ChatRows setup={setup} />
      </SetupSection>
      <SetupSection>
        <SetupRow title="删除聊天记录" onPress={() => setup.clearGroupMessages()} />
      </SetupSection>
    </PageFrame>
  )
})

/** Empty until it is known whether the user is a member: the same button leaves the group or empties its chat. */
const Footer = observer(function Footer({ setup }: Props) {
  const { groupInfo, isJoinedGroup, isOwner } = setup.group
  if (isJoinedGroup === null || !groupInfo || isOwner) return null
  return (
    <GradientButton background="var(--color-error)" onPress={() => setup.quitGroup()}>
      {isJoinedGroup ? imTexts.exitGroup : imTexts.delete}
    </GradientButton>
  )
})

/** The group's own data, which is the same for all members. */
const GroupRows = observer(function GroupRows({ setup }: Props) {
  const { groupID, groupInfo, isJoinedGroup, myGroupMembersInfo, isOwnerOrAdmin } = setup.group
  const { conversationInfo } = setup
  const notification = groupInfo?.notification ?? ''
  const edit = (type: 'groupNickname' | 'myGroupMemberNickname') =>
    nav.to('/edit_group_name', { groupID, type })
  const openAnnouncement = async () => {
    const message = '只有群主或者管理员才能修改群公告'
    if (isOwnerOrAdmin || (await askToConfirm({ message, confirmText: '我知道了' }))) {
      void nav.to('/group_ac', { groupID })
    }
  }
  return (
    <>
      <SetupRow
        title={imTexts.groupID}
        value={groupID}
        trailing={
          <button type="button" className={styles.copy} onClick={() => copy(groupID)}>
            ·复制
          </button>
        }
      />
      <SetupRow
        title="修改群聊信息"
        value={groupInfo?.groupName ?? ''}
        onPress={() => (isOwnerOrAdmin ? edit('groupNickname') : toast('只有群主或者管理员才能修改群名称'))}
      />
      <SetupRow
        title="我在群里的昵称"
        value={myGroupMembersInfo?.nickname ?? ''}
        onPress={isJoinedGroup ? () => edit('myGroupMemberNickname') : undefined}
      />
      <SetupRow title="查找聊天内容" onPress={() => nav.to('/chat/history', { conversationInfo })} />
      <SetupRow
        title="加精消息"
        onPress={isJoinedGroup ? () => nav.to('/chat/essence', { groupID }) : undefined}
      />
      <SetupRow
        title={imTexts.groupQrcode}
        trailing={<Icon of={QrCode} size={18} className={styles.code} />}
        onPress={() => nav.to('/group_qrcode', { groupID })}
      />
      <SetupRow
        title={imTexts.groupAc}
        value={notification ? '' : '未设置'}
        bottomText={notification}
        onPress={openAnnouncement}
      />
    </>
  )
})

/** The user's own settings for this chat. */
const ChatRows = observer(function ChatRows({ setup }: Props) {
  const { conversationInfo } = setup
  return (
    <>
      <SwitchRow
        title="置顶聊天"
        on={conversationInfo.isPinned}
        onChange={(on) => setup.setConversationPinned(on)}
      />
      <SwitchRow
        title="折叠该聊天"
        on={setup.isConversationFolded}
        onChange={(on) => setup.setConversationFolded(on)}
      />
      <SwitchRow title="消息免打扰" on={setup.isNotDisturb} onChange={(on) => setup.setNotDisturb(on)} />
      {setup.isNotDisturb && (
        <button
          type="button"
          className={styles.stillNotify}
          onClick={() => nav.to('/group_still_notify', { conversationInfo })}
        >
          <span>以下消息仍通知</span>
          <Icon of={ChevronRight} size={20} weight={1.5} />
          <small>{StillNotifyConfig.summary(conversationInfo.ex)}</small>
        </button>
      )}
    </>
  )
})

export default definePage<'/group_chat_setup'>({
  bind: (args) => lazyPut(GroupSetupController, () => new GroupSetupController(args)),
  view: GroupSetupPage,
})
