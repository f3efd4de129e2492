/*
 * Puts a chat together from title bar, message list and composer, which all work on the one
 * `ChatLogic` that `bind` registers from the route's arguments.
 */
import { observer } from 'mobx-react-lite'
import { TitleBar } from '@/im_common/bar/TitleBar'
import { definePage } from '@/platform/navigation'
import { lazyPut, useController } from '@/platform/registry'
import { ChatLogic } from '../ChatLogic'
import { ChatComposer } from '../input/ChatComposer'
import { ChatListView } from './ChatListView'
import styles from './ChatPage.module.css'

/**
 * The title shows the typing text while there is one and falls back to the nickname when it is
 * empty.
 */
const ChatPage = observer(function ChatPage() {
  const chat = useController(ChatLogic)
  return (
    <div className={styles.page}>
      <TitleBar title={chat.inputLogic.typingText || chat.nickname} />
      <ChatListView chat={chat} />
      <ChatComposer chat={chat} />
    </div>
  )
})

export default definePage<'/chat'>({
  bind: ({ conversationInfo, searchMessage }) =>
    lazyPut(ChatLogic, () => new ChatLogic(conversationInfo, searchMessage)),
  view: ChatPage,
})
