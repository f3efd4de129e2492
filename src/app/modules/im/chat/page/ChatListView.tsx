import { observer } from 'mobx-react-lite'
import { useLayoutEffect, useRef } from 'react'
import { VList, type VListHandle } from 'virtua'
import type { ChatLogic } from '../ChatLogic'
import { ChatItemView } from '../rows/ChatItemView'
import styles from './ChatListView.module.css'

export const ChatListView = observer(function ChatListView({ chat }: { chat: ChatLogic }) {
  const list = useRef<VListHandle>(null)
  const messages = chat.messageLogic.messageList.all.slice()
  useLayoutEffect(() => {
    list.current?.scrollToIndex(messages.length - 1, { align: 'end' })
  }, [messages.length])
  return (
    <VList ref={list} className={styles.list} data={messages}>
      {(message) => (
        <ChatItemView key={`${message.clientMsgID}_${message.contentType}`} chat={chat} message={message} />
      )}
    </VList>
  )
})
