import { Ellipsis } from 'lucide-react'
import { observer } from 'mobx-react-lite'
import { AppBar } from '@/design/bar/AppBar'
import { Icon } from '@/design/icon/Icon'
import { imTexts } from '@/design/strings/imTexts'
import { TitleBar } from '@/modules/im/views/TitleBar'
import { nav } from '@/platform/navigation'
import type { ChatController } from '../ChatController'
import styles from './ChatHeader.module.css'

export const ChatHeader = observer(function ChatHeader({ chat }: { chat: ChatController }) {
  const { inputController, groupController, selection, nickname } = chat
  const { groupInfo, memberCount } = groupController
  if (selection.isOn)
    return (
      <AppBar
        background="#fff"
        title={`已选择${selection.messages.length}条`}
        leading={
          <button type="button" className={styles.cancel} onClick={() => selection.exit()}>
            {imTexts.cancel}
          </button>
        }
      />
    )
  const name = groupInfo ? `${nickname}(${memberCount})` : nickname
  return (
    <TitleBar
      title={inputController.typingText || name}
      // This button leaves the chat. The phone's back key closes an open panel first.
      onBack={() => nav.back()}
      right={
        !groupController.isInvalidGroup && (
          <button
            type="button"
            className={styles.settings}
            aria-label="聊天设置"
            onClick={() => chatSetup(chat)}
          >
            <Icon of={Ellipsis} size={22} />
          </button>
        )
      }
    />
  )
})

function chatSetup({ conversationInfo, isSingleChat }: ChatController) {
  void nav.to(isSingleChat ? '/chat_setup' : '/group_chat_setup', { conversationInfo })
}
