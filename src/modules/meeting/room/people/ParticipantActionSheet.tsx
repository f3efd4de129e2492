import { observer } from 'mobx-react-lite'
import { useEffect } from 'react'
import { GradientButton } from '@/design/button/GradientButton'
import { SheetFrame } from '@/design/dialog/SheetFrame'
import { nav } from '@/platform/navigation'
import type { Participant } from '../Participant'
import { EditNicknameSheet } from './EditNicknameSheet'
import styles from './ParticipantActionSheet.module.css'
import type { PeopleController } from './PeopleController'
import { PersonFace } from './PersonFace'

interface Props {
  controller: PeopleController
  user: Participant
  onClose: () => void
}

/** A sheet with what the user can do to a person in the meeting. It closes if that person leaves. */
export const ParticipantActionSheet = {
  show: (controller: PeopleController, user: Participant) =>
    void nav.show<void>((close) => <Sheet controller={controller} user={user} onClose={() => close()} />, {
      kind: 'sheet',
    }),
}

const Sheet = observer(function Sheet({ controller, user, onClose }: Props) {
  const { state, moderation } = controller.room
  const { isHost, isHostOrAdmin, me, host, onlineUsers } = state
  const isThere = onlineUsers.includes(user)
  useEffect(() => {
    if (!isThere) onClose()
  }, [isThere, onClose])
  const isSharing = user.userId === state.currentSharerId
  /** If the server refuses, or the user cancels, the sheet stays open. */
  const closeAfter = async (isDone: Promise<boolean>) => {
    if (await isDone) onClose()
  }
  const closeBefore = (act: () => unknown) => {
    onClose()
    act()
  }
  return (
    <SheetFrame title={user === host ? '主持人操作' : '参会人操作'}>
      <div className={styles.person}>
        <PersonFace user={user} size={60} />
        {user.displayName}
      </div>
      <div className={styles.actions}>
        <Action onPress={() => closeAfter(controller.manageMute(user))}>
          {user.hasAudio ? '静音' : '解除静音'}
        </Action>
        {isSharing && (isHost || user === me) && (
          <Action onPress={() => closeBefore(() => moderation.hostStopShare())}>停止投屏</Action>
        )}
        {user === me && (
          <Action onPress={() => closeBefore(() => EditNicknameSheet.show(controller))}>修改昵称</Action>
        )}
        {isHostOrAdmin && user !== host && (
          <>
            <Action onPress={() => closeAfter(controller.removeFromMeeting(user))}>移出会议</Action>
            <Action onPress={() => closeAfter(controller.toggleChatMute(user))}>
              {user.isChatMuted ? '解除禁言' : '禁言'}
            </Action>
            <Action isGrave onPress={() => closeAfter(controller.blacklist(user))}>
              拉黑
            </Action>
          </>
        )}
        {isHost && user !== host && (
          <>
            <Action onPress={() => closeAfter(controller.toggleAdmin(user))}>
              {user.isAdmin ? '取消管理员' : '设为管理员'}
            </Action>
            <Action onPress={() => closeBefore(() => controller.transferHost(user))}>设为主持人</Action>
          </>
        )}
      </div>
    </SheetFrame>
  )
})

const Action = (props: { children: string; isGrave?: true; onPress: () => void }) => (
  <GradientButton
    background={props.isGrave ? '#fff0f0' : '#f2f3f5'}
    color={props.isGrave ? 'var(--color-error)' : '#000'}
    onPress={props.onPress}
  >
    {props.children}
  </GradientButton>
)
