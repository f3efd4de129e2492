import { CircleStop, RefreshCw } from 'lucide-react'
import { observer } from 'mobx-react-lite'
import { AppBar } from '@/design/bar/AppBar'
import { Icon } from '@/design/icon/Icon'
import { definePage, holdOffSecondTap } from '@/platform/navigation'
import { lazyPut, useController } from '@/platform/registry'
import { AgentChatController } from './AgentChatController'
import styles from './AgentChatPage.module.css'
import { CopyMenu } from './bubble/CopyMenu'
import { AgentInputBar } from './input/AgentInputBar'
import { MessageList } from './list/MessageList'
import { AgentPermissionCard } from './permission/AgentPermissionCard'
import { PlanProgress } from './plan/PlanProgress'

function AgentChatPage() {
  const chat = useController(AgentChatController)
  return (
    <div className={styles.page}>
      <ChatBar chat={chat} />
      <PlanProgress chat={chat} />
      <MessageList chat={chat} />
      <AgentPermissionCard requests={chat.permissions} />
      <AgentInputBar chat={chat} />
      <CopyMenu textOf={(uuid) => chat.textOf(uuid)} />
    </div>
  )
}

const ChatBar = observer(function ChatBar({ chat }: { chat: AgentChatController }) {
  return (
    <AppBar
      title={chat.title}
      actions={
        <>
          {chat.turn?.state === 'lost' && (
            <button
              type="button"
              className={styles.reconnect}
              onClick={() => {
                chat.turn?.resume()
                // The stop button appears in this place: a double tap on "send" would stop the answer.
                holdOffSecondTap()
              }}
            >
              <Icon of={RefreshCw} size={16} />
              重连
            </button>
          )}
          {chat.isStreaming && (
            <button type="button" className={styles.stop} onClick={() => chat.stop()}>
              <Icon of={CircleStop} size={16} />
              停止
            </button>
          )}
        </>
      }
    />
  )
})

export default definePage<'/agent/chat'>({
  bind: (args) => lazyPut(AgentChatController, () => new AgentChatController(args ?? {})),
  view: AgentChatPage,
})
