import { observer } from 'mobx-react-lite'
import { useLayoutEffect, useRef, useState } from 'react'
import { Virtualizer } from 'virtua'
import { FailedView } from '@/core/views/FailedView'
import { ListRows } from '@/design/refresh/ListRows'
import { ActivityIndicator } from '@/design/spinner/ActivityIndicator'
import type { AgentChatController } from '../AgentChatController'
import { AgentChatBubble } from '../bubble/AgentChatBubble'
import { ChatBubble } from '../ChatBubble'
import { AgentPlanCard } from '../plan/AgentPlanCard'
import { ListScrolling } from './ListScrolling'
import styles from './MessageList.module.css'

/**
 * The rows that stay in the document: the answer that is being written, its question and the answer before. The virtual
 * list would drop and draw that one again and again while the new answer grows, and a long one takes a while to draw.
 */
const newest = (length: number) => [length - 3, length - 2, length - 1].filter((at) => at >= 0)

/** The messages, the oldest first. Only those near the screen are in the document, however many there are. */
export const MessageList = observer(function MessageList({ chat }: { chat: AgentChatController }) {
  const { history, plan } = chat
  const scroller = useRef<HTMLDivElement>(null)
  const drawn = useRef<unknown[]>([])
  const [scrolling] = useState(() => new ListScrolling(chat))
  useLayoutEffect(() => scrolling.attach(scroller.current!), [scrolling])
  const messages = chat.messages.slice()
  const [first] = drawn.current
  const hasGrownInFront = first !== messages[0] && messages.some((message) => message === first)
  useLayoutEffect(() => {
    drawn.current = messages
    scrolling.settle()
  })
  return (
    <div className={styles.area}>
      <div ref={scroller} className={styles.list} role="log" aria-label="对话">
        <Virtualizer
          as={ListRows}
          data={messages}
          shift={hasGrownInFront && scrolling.canScroll}
          bufferSize={400}
          keepMounted={newest(messages.length)}
          onResize={() => scrolling.settle()}
        >
          {(message) => (
            <div key={message.uuid} className={styles.row}>
              {message instanceof ChatBubble ? (
                <AgentChatBubble bubble={message} />
              ) : (
                <AgentPlanCard
                  plan={message}
                  isCurrent={message === plan}
                  onApprove={() => chat.approvePlan()}
                  onReject={() => void chat.rejectPlan()}
                />
              )}
            </div>
          )}
        </Virtualizer>
      </div>
      {history.hasFailed &&
        (messages.length ? (
          <button type="button" className={styles.failed} onClick={() => void history.loadOlder()}>
            消息加载失败，点击重试
          </button>
        ) : (
          <FailedView onRetry={() => chat.comeBack()} />
        ))}
      {history.isLoading && (
        <div className={styles.loading} role="status" aria-label="加载中">
          <ActivityIndicator />
        </div>
      )}
    </div>
  )
})
