import {
  Bell,
  BellOff,
  CirclePlus,
  Contact,
  MessageCirclePlus,
  ScanLine,
  Search,
  UserPlus,
  UsersRound,
} from 'lucide-react'
import { observer } from 'mobx-react-lite'
import { openQrScanner } from '@/core/codes/openQrScanner'
import { Messaging } from '@/core/messaging/Messaging'
import { UnreadCountView } from '@/design/badge/UnreadCountView'
import { AppBar } from '@/design/bar/AppBar'
import { Icon } from '@/design/icon/Icon'
import { PageFrame } from '@/design/page/PageFrame'
import { PopButton } from '@/design/popup_menu/PopButton'
import { LongList } from '@/design/refresh/LongList'
import { EmptyState } from '@/design/state/EmptyState'
import { imTexts } from '@/design/strings/imTexts'
import { imEngine } from '@/platform/im_engine'
import { definePage, nav } from '@/platform/navigation'
import { find, useController } from '@/platform/registry'
import { startCreateGroup } from '../choosing/create_group/startCreateGroup'
import { ConversationController } from '../records/conversations/ConversationController'
import { MessagingSession } from '../records/MessagingSession'
import { NotHereYet } from '../views/NotHereYet'
import { MessageAlerts } from './alerts/MessageAlerts'
import { ConversationItem } from './ConversationItem'
import styles from './ConversationsView.module.css'

/** The messages tab of a signed-in user. */
const ConversationsView = observer(function ConversationsView() {
  const { conversationList, isKnown } = useController(ConversationController)
  const { isSettled, isFull } = useController(MessagingSession)
  return (
    <PageFrame
      background="#fff"
      padding={0}
      appBar={
        <AppBar
          title="消息"
          background="#fff"
          leading={<SoundButton />}
          actions={<Actions />}
          bottom={<SearchEntry />}
        />
      }
    >
      {isFull && (
        <p className={styles.full} role="alert">
          手机存储已满，收不到新消息，请清理空间
        </p>
      )}
      {conversationList.length > 0 ? (
        <LongList items={conversationList}>
          {(row) => <ConversationItem key={row.info.conversationID} row={row} />}
        </LongList>
      ) : (
        <>
          {/* As long as the phone fetches what is new, chats may still come. */}
          {isKnown && isSettled && <EmptyState type="data" />}
          {isKnown === false && <NotHereYet />}
        </>
      )}
    </PageFrame>
  )
})

const SoundButton = observer(function SoundButton() {
  const app = useController(MessageAlerts)
  return (
    <button
      type="button"
      className={styles.button}
      aria-label="消息提示音"
      aria-pressed={app.allowBeep}
      onClick={() => app.setAllowBeep()}
    >
      <Icon of={app.allowBeep ? Bell : BellOff} size={22} />
    </button>
  )
})

const Actions = observer(function Actions() {
  const { unhandledApplicationCount } = useController(Messaging)
  return (
    <>
      <PopButton
        label={imTexts.add}
        menus={[
          {
            text: imTexts.addFriend,
            icon: UserPlus,
            onTap: () => nav.to('/add_contacts_by_search', { searchType: 'user' }),
          },
          {
            text: imTexts.addGroup,
            icon: UsersRound,
            onTap: () => nav.to('/add_contacts_by_search', { searchType: 'group' }),
          },
          {
            text: imTexts.createGroup,
            icon: MessageCirclePlus,
            onTap: () => startCreateGroup([imEngine.userInfo!]),
          },
          { text: '扫一扫', icon: ScanLine, onTap: () => openQrScanner() },
        ]}
      >
        <span className={styles.button}>
          <Icon of={CirclePlus} size={22} />
        </span>
      </PopButton>
      <button
        type="button"
        className={styles.button}
        aria-label="通讯录"
        onClick={() => nav.to('/to_contacts')}
      >
        <Icon of={Contact} size={22} />
        <UnreadCountView count={unhandledApplicationCount} />
      </button>
    </>
  )
})

const SearchEntry = () => (
  <button type="button" className={styles.search} onClick={() => nav.to('/global_search')}>
    <Icon of={Search} size={16} />
    {imTexts.search}
  </button>
)

/** The next tap probably opens a chat, so its page is loaded, but only after the messages have arrived. */
async function fetchChat() {
  await find(Messaging).settled()
  await nav.preload('/chat')
}

export default definePage({ bind: () => void fetchChat(), view: ConversationsView })
