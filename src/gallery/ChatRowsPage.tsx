import { Megaphone } from 'lucide-react'
import { useState } from 'react'
import { toast } from '@/design/overlay/feedback'
import { ChatController } from '@/modules/im/chat/ChatController'
import { ChatItemView } from '@/modules/im/chat/rows/ChatItemView'
import { ChatNotificationView } from '@/modules/im/chat/rows/hints/ChatNotificationView'
import { ChatQuoteView } from '@/modules/im/chat/rows/quote/ChatQuoteView'
import { LineTabs } from '@/modules/im/groups/group_list/LineTabs'
import { TitleBar } from '@/modules/im/views/TitleBar'
import { MessageStatus, SessionType } from '@/platform/im_engine/codes'
import { conversationInfoSchema, type Message, messageSchema } from '@/platform/im_engine/records'
import { definePage } from '@/platform/navigation'
import styles from './ChatRowsPage.module.css'
import { type Content, cards, failures, media, notices, texts } from './sampleContents'

const face = (userID: string) => `${location.origin}/media/avatar/${userID}.svg`
const hong = { sendID: '1002', senderNickname: '小红', senderFaceUrl: face('1002') }
/** Nobody is signed in to the gallery, so messages with an empty `sendID` count as the user's own. */
const me = { sendID: '', senderNickname: '小明', senderFaceUrl: face('1001') }

let count = 0
const message = (fields: Content): Message =>
  messageSchema.parse({
    clientMsgID: String(++count),
    sessionType: SessionType.group,
    status: MessageStatus.sent,
    isRead: true,
    ...fields,
  })
const bothWays = (content: Content) => [message({ ...hong, ...content }), message({ ...me, ...content })]

/** One message in a chat of two people, in each state from being sent to having been read. */
function stages(content: Content): Message[] {
  const single = { ...content, sessionType: SessionType.single }
  const mine = { ...single, ...me, isRead: false }
  return [
    message({ ...mine, status: MessageStatus.sending }),
    message({ ...mine, status: MessageStatus.failed }),
    message(mine),
    ...bothWays({ ...single, hasReadTime: Date.now() }),
  ]
}

const TABS: Record<string, Message[]> = {
  文字: Object.values(texts).flatMap(bothWays),
  媒体: Object.values(media).flatMap(bothWays),
  卡片: Object.values(cards).flatMap(bothWays),
  状态: [
    ...bothWays({ ...texts.short, sendTime: Date.now(), exMap: { showTime: true } }),
    ...[texts.short, media.wide, media.video].flatMap(stages),
    ...bothWays({ contentType: 999 }),
  ],
  提示: [
    ...Object.values(notices).map((content) => message({ ...hong, ...content })),
    ...Object.values(failures).map((content) => message({ ...me, ...content })),
  ],
}

const chat = new ChatController(
  conversationInfoSchema.parse({ conversationType: SessionType.single, userID: '1002', showName: '小红' }),
)

function ChatRowsPage() {
  const [tab, setTab] = useState(0)
  const messages = Object.values(TABS)[tab]!
  return (
    <div className={styles.page}>
      <TitleBar title="聊天消息" />
      <LineTabs labels={Object.keys(TABS)} index={tab} onTabChanged={setTab} />
      <ChatNotificationView
        icon={Megaphone}
        text="每周六早上七点半集合，下雨顺延到周日。记得带水，穿防滑的鞋。"
        onPress={() => toast('群公告')}
      />
      <div
        key={tab}
        className={styles.list}
        onDoubleClick={() => {
          chat.messageController.locatedID = messages[0]!.clientMsgID
        }}
      >
        {messages.map((one) => (
          <ChatItemView key={one.clientMsgID} chat={chat} message={one} />
        ))}
      </div>
      <ChatQuoteView message={message({ ...hong, ...texts.long })} onClose={() => toast('取消引用')} />
    </div>
  )
}

export default definePage({ view: ChatRowsPage })
