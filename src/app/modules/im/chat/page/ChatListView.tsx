/*
 * Draws an open chat's messages as a scrolling log in which a virtualizer mounts just the rows
 * near the screen. The records come from the chat's `messageList`, and a `ListScrolling` object,
 * tied to the scroller element and the virtualizer handle, is told after every render that the
 * rows may have changed.
 */
import { observer } from 'mobx-react-lite'
import { useLayoutEffect, useRef, useState } from 'react'
import { Virtualizer, type VirtualizerHandle } from 'virtua'
import { nav, StackEntry } from '@/platform/navigation'
import { useController } from '@/platform/registry'
import type { ChatLogic } from '../ChatLogic'
import { ChatItemView } from '../rows/ChatItemView'
import styles from './ChatListView.module.css'
import { ListScrolling } from './ListScrolling'

/** The messages, oldest first. However many there are, only those around the screen are in the document. */
export const ChatListView = observer(function ChatListView({ chat }: { chat: ChatLogic }) {
  const { messageLogic } = chat
  const page = useController(StackEntry)
  const scroller = useRef<HTMLDivElement>(null)
  const list = useRef<VirtualizerHandle>(null)
  // The initializer runs once per mount, so one `ListScrolling` lives through all renders. It gets
  // a function rather than a boolean because another page can come on top later.
  const [scrolling] = useState(() => new ListScrolling(messageLogic, () => nav.topPage === page))
  // Refs are filled before layout effects run, hence the `!`. What `attach` returns serves as the
  // cleanup on unmount.
  useLayoutEffect(() => scrolling.attach(scroller.current!, list.current!), [scrolling])
  // Copying reads every entry, so this observer renders again after a push, a removal or a patch,
  // and the virtualizer gets a new array each time.
  const messages = messageLogic.messageList.all.slice()
  // Without a dependency list this runs after each render and before the browser paints. It must
  // stay below the effect that attaches, since effects run in the order written.
  useLayoutEffect(() => scrolling.settle())
  return (
    <div ref={scroller} className={styles.list} role="log" aria-label="消息">
      <Virtualizer
        ref={list}
        data={messages}
        shift={messageLogic.messageList.hasGrownInFront}
        bufferSize={400}
      >
        {(message) => (
          <ChatItemView key={`${message.clientMsgID}_${message.contentType}`} chat={chat} message={message} />
        )}
      </Virtualizer>
    </div>
  )
})
