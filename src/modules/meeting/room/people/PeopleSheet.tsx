import { ChevronLeft, Mic, MicOff, ScreenShare, UserPlus } from 'lucide-react'
import { observer } from 'mobx-react-lite'
import { SearchBox } from '@/design/bar/SearchBox'
import { SheetFrame } from '@/design/dialog/SheetFrame'
import { Icon } from '@/design/icon/Icon'
import { Highlighted } from '@/design/text/Highlighted'
import { VerticalDivider } from '@/design/text/VerticalDivider'
import { nav } from '@/platform/navigation'
import type { MeetingRoomController } from '../MeetingRoomController'
import type { Participant } from '../Participant'
import { EditNicknameSheet } from './EditNicknameSheet'
import { ParticipantActionSheet } from './ParticipantActionSheet'
import { PeopleController } from './PeopleController'
import styles from './PeopleSheet.module.css'
import { PersonFace } from './PersonFace'

/** The people in the meeting. A tap on one shows what can be done about that person. */
export const PeopleSheet = {
  show(room: MeetingRoomController) {
    const controller = new PeopleController(room)
    void nav.show<void>((close) => <Sheet controller={controller} onClose={() => close()} />, {
      kind: 'sheet',
    })
  },
}

interface Props {
  controller: PeopleController
}

const Sheet = observer(function Sheet({ controller, onClose }: Props & { onClose: () => void }) {
  const { filteredParticipants, room } = controller
  return (
    <SheetFrame
      height={0.75}
      title={`管理成员 (${room.state.onlineUsers.length}人)`}
      leading={
        <button type="button" aria-label="返回" onClick={onClose}>
          <Icon of={ChevronLeft} size={22} />
        </button>
      }
      action={
        <button type="button" aria-label="邀请参会人" onClick={() => controller.inviteFriends()}>
          <Icon of={UserPlus} size={20} />
        </button>
      }
      footer={<Buttons controller={controller} />}
    >
      <div className={styles.search}>
        <SearchBox
          value={controller.keyword}
          onChange={(keyword) => {
            controller.keyword = keyword
          }}
        />
      </div>
      {filteredParticipants.length === 0 && <p className={styles.nobody}>暂无参会人</p>}
      <ul>
        {filteredParticipants.map((user) => (
          <Person key={user.userId} controller={controller} user={user} />
        ))}
      </ul>
    </SheetFrame>
  )
})

const Person = observer(function Person({ controller, user }: Props & { user: Participant }) {
  const { state } = controller.room
  return (
    <li className={styles.person}>
      <button
        type="button"
        className={styles.who}
        onClick={() => ParticipantActionSheet.show(controller, user)}
      >
        <PersonFace user={user} size={44} />
        <span className={styles.name}>
          <Highlighted text={user.displayName} keyword={controller.keyword.trim()} />
        </span>
        {user === state.host ? (
          <small className={styles.host}>主持人</small>
        ) : (
          user.isAdmin && <small className={styles.admin}>管理员</small>
        )}
        {user.userId === state.currentSharerId && (
          <span className={styles.sharing} role="img" aria-label="正在共享屏幕">
            <Icon of={ScreenShare} size={20} />
            <VerticalDivider />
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
        onClick={() => controller.toggleMute(user)}
      >
        <Icon of={user.hasAudio ? Mic : MicOff} size={20} />
      </button>
    </li>
  )
})

const Buttons = observer(function Buttons({ controller }: Props) {
  const { isHostOrAdmin, me } = controller.room.state
  return (
    <div className={styles.buttons}>
      {isHostOrAdmin ? (
        <>
          <button type="button" onClick={() => controller.muteAll()}>
            全体静音
          </button>
          <button type="button" onClick={() => controller.unmuteAll()}>
            解除静音
          </button>
        </>
      ) : (
        <>
          <button type="button" onClick={() => EditNicknameSheet.show(controller)}>
            修改昵称
          </button>
          <button type="button" onClick={() => controller.toggleMute(me)}>
            {me.hasAudio ? '静音' : '解除静音'}
          </button>
        </>
      )}
      <button type="button" onClick={() => controller.inviteFriends()}>
        邀请
      </button>
    </div>
  )
})
