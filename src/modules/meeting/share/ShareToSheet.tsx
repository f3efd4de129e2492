import { Forward } from 'lucide-react'
import { useEffect, useState } from 'react'
import { Messaging } from '@/core/messaging/Messaging'
import { AvatarView } from '@/design/avatar/AvatarView'
import { SheetFrame } from '@/design/dialog/SheetFrame'
import { Icon } from '@/design/icon/Icon'
import { ActivityIndicator } from '@/design/spinner/ActivityIndicator'
import { imEngine } from '@/platform/im_engine'
import { SessionType } from '@/platform/im_engine/codes'
import type { ConversationInfo } from '@/platform/im_engine/records'
import { nav } from '@/platform/navigation'
import { find } from '@/platform/registry'
import styles from './ShareToSheet.module.css'

/** The number of recent chats in the row. The other ones are behind "转发给朋友". */
const SHOWN = 10

/** A sheet to choose the chat in which to share a meeting or a recording. */
export const ShareToSheet = {
  /**
   * Answers the chosen chat, or `forward` if the user wants to choose among all chats; undefined if the sheet was
   * closed without a choice.
   */
  show: () => nav.show<ConversationInfo | 'forward'>((close) => <Sheet onClose={close} />, { kind: 'sheet' }),
}

function Sheet({ onClose }: { onClose: (choice?: ConversationInfo | 'forward') => void }) {
  const [conversations, setConversations] = useState<ConversationInfo[]>()
  useEffect(() => {
    lastConversations().then(setConversations, (error) => {
      console.warn('Reading the chats to share to:', error)
      setConversations([])
    })
  }, [])
  return (
    <SheetFrame title="分享给" onClose={() => onClose()}>
      <div className={styles.chats} data-scroll-x>
        {conversations?.map((chat) => (
          <button key={chat.conversationID} type="button" onClick={() => onClose(chat)}>
            <AvatarView
              url={chat.faceURL}
              nickname={chat.showName}
              isGroup={chat.conversationType !== SessionType.single}
              size={48}
            />
            <span className={styles.name}>{chat.showName}</span>
          </button>
        ))}
        {!conversations && <ActivityIndicator />}
        {conversations?.length === 0 && <p>暂无会话</p>}
      </div>
      <button type="button" className={styles.forward} onClick={() => onClose('forward')}>
        <span>
          <Icon of={Forward} size={22} weight={1.6} />
        </span>
        转发给朋友
      </button>
      <button type="button" className={styles.cancel} onClick={() => onClose()}>
        取消
      </button>
    </SheetFrame>
  )
}

async function lastConversations(): Promise<ConversationInfo[]> {
  await find(Messaging).ready()
  const conversations = imEngine.sortConversations(await imEngine.getAllConversations())
  return conversations.filter((chat) => chat.conversationType !== SessionType.notice).slice(0, SHOWN)
}
