import { observer } from 'mobx-react-lite'
import { useLayoutEffect, useRef, useState } from 'react'
import { Virtualizer, type VirtualizerHandle } from 'virtua'
import { ListRows } from '@/design/refresh/ListRows'
import { nav, OpenPage } from '@/platform/navigation'
import { useController } from '@/platform/registry'
import { px } from '@/platform/screen/px'
import type { ChatController } from '../ChatController'
import { ChatItemView } from '../rows/ChatItemView'
import { ChatListSkeleton } from './ChatListSkeleton'
import styles from './ChatListView.module.css'
import { HistoryState } from './HistoryState'
import { ListScrolling, TOP_INSET } from './ListScrolling'
import { NewMessagesButton } from './NewMessagesButton'

export const ChatListView = observer(function ChatListView({ chat }: { chat: ChatController }) {
  const { messageController } = chat
  return (
    <div className={styles.area}>
      <Messages chat={chat} />
      {messageController.isInitialLoading && <ChatListSkeleton />}
      <HistoryState controller={messageController} />
      <NewMessagesButton controller={messageController} />
    </div>
  )
})

/** The list of messages, oldest first. Only the rows around the screen are in the document. */
const Messages = observer(function Messages({ chat }: { chat: ChatController }) {
  const { messageList } = chat
  const page = useController(OpenPage)
  const scroller = useRef<HTMLDivElement>(null)
  const list = useRef<VirtualizerHandle>(null)
  const [scrolling] = useState(() => new ListScrolling(chat, () => nav.topPage === page))
  useLayoutEffect(() => scrolling.attach(scroller.current!, list.current!), [scrolling])
  const messages = messageList.all.slice()
  useLayoutEffect(() => scrolling.settle())
  return (
    <div
      ref={scroller}
      className={styles.list}
      role="log"
      aria-label="消息"
      onClick={() => chat.inputController.closeToolbox()}
    >
      <Virtualizer
        as={ListRows}
        ref={list}
        data={messages}
        // With `shift`, the list scrolls to keep the rows in place, and draws no others until it has scrolled. A short
        // list can't scroll, so it would stay empty.
        shift={messageList.hasGrownInFront && scrolling.canScroll}
        startMargin={px(TOP_INSET)}
        bufferSize={400}
        onResize={() => scrolling.settle()}
      >
        {(message) => (
          <ChatItemView key={`${message.clientMsgID}_${message.contentType}`} chat={chat} message={message} />
        )}
      </Virtualizer>
    </div>
  )
})
