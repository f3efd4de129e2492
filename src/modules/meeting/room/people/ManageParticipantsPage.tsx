import { ChevronLeft, Mic, MicOff, ScreenShare, UserPlus } from 'lucide-react'
import { observer } from 'mobx-react-lite'
import { SearchBox } from '@/im_common/bar/SearchBox'
import { Highlighted } from '@/im_common/text/Highlighted'
import { nav } from '@/platform/navigation'
import { XSheet } from '@/x_app_design/dialog/XSheet'
import { Icon } from '@/x_app_design/icon/Icon'
import { XVerticalDivider } from '@/x_app_design/text/XVerticalDivider'
import type { MeetingRoomController } from '../MeetingRoomController'
import type { SrsOnlineUser } from '../SrsOnlineUser'
import { EditNicknameSheet } from './EditNicknameSheet'
import styles from './ManageParticipantsPage.module.css'
import { ParticipantActionSheet } from './ParticipantActionSheet'
import { PersonFace } from './PersonFace'
import { ViewParticipantsManageLogic } from './ViewParticipantsManageLogic'

/** Who is in the meeting, and what can be done to them. */
export const ManageParticipantsPage = {
  show(room: MeetingRoomController) {
    const logic = new ViewParticipantsManageLogic(room)
    void nav.show<void>((close) => <Sheet logic={logic} onClose={() => close()} />, { kind: 'sheet' })
  },
}

interface Props {
  logic: ViewParticipantsManageLogic
}

const Sheet = observer(function Sheet({ logic, onClose }: Props & { onClose: () => void }) {
  const { filteredParticipants, room } = logic
  return (
    <XSheet
      height={0.75}
      title={`管理成员 (${room.state.onlineUsers.length}人)`}
      leading={
        <button type="button" aria-label="返回" onClick={onClose}>
          <Icon of={ChevronLeft} size={22} />
        </button>
      }
      action={
        <button type="button" aria-label="邀请参会人" onClick={() => logic.inviteFriends()}>
          <Icon of={UserPlus} size={20} />
        </button>
      }
      footer={<Buttons logic={logic} />}
    >
      <div className={styles.search}>
        <SearchBox
          value={logic.keyword}
          onChange={(keyword) => {
            logic.keyword = keyword
          }}
        />
      </div>
      {filteredParticipants.length === 0 && <p className={styles.nobody}>暂无参会人</p>}
      <ul>
        {filteredParticipants.map((user) => (
          <Person key={user.userId} logic={logic} user={user} />
        ))}
      </ul>
    </XSheet>
  )
})

const Person = observer(function Person({ logic, user }: Props & { user: SrsOnlineUser }) {
  const { state } = logic.room
  return (
    <li className={styles.person}>
      <button type="button" className={styles.who} onClick={() => ParticipantActionSheet.show(logic, user)}>
        <PersonFace user={user} size={44} />
        <span className={styles.name}>
          <Highlighted text={user.displayName} keyword={logic.keyword.trim()} />
        </span>
        {user === state.host ? (
          <small className={styles.host}>主持人</small>
        ) : (
          user.isAdmin && <small className={styles.admin}>管理员</small>
        )}
        {user.userId === state.currentSharerId && (
          <span className={styles.sharing} role="img" aria-label="正在共享屏幕">
            <Icon of={ScreenShare} size={20} />
            <XVerticalDivider />
          </span>
        )}
      </button>
      <button
        type="button"
        className={styles.microphone}
        data-state={
          user.hasAudio ? 'on' : user === state.me && state.isMicrophoneLocked ? 'locked' : undefined
        }
        aria-label={user.hasAudio ? '静音' : '解除静音'}
        onClick={() => logic.toggleMute(user)}
      >
        <Icon of={user.hasAudio ? Mic : MicOff} size={20} />
      </button>
    </li>
  )
})

const Buttons = observer(function Buttons({ logic }: Props) {
  const { isHostOrAdmin, me } = logic.room.state
  return (
    <div className={styles.buttons}>
      {isHostOrAdmin ? (
        <>
          <button type="button" onClick={() => logic.muteAll()}>
            全体静音
          </button>
          <button type="button" onClick={() => logic.unmuteAll()}>
            解除静音
          </button>
        </>
      ) : (
        <>
          <button type="button" onClick={() => EditNicknameSheet.show(logic)}>
            修改昵称
          </button>
          <button type="button" onClick={() => logic.toggleMute(me)}>
            {me.hasAudio ? '静音' : '解除静音'}
          </button>
        </>
      )}
      <button type="button" onClick={() => logic.inviteFriends()}>
        邀请
      </button>
    </div>
  )
})
