import { Megaphone } from 'lucide-react'
import { useState } from 'react'
import { ChatLogic } from '@/app/modules/im/chat/ChatLogic'
import { ChatItemView } from '@/app/modules/im/chat/rows/ChatItemView'
import { ChatNotificationView } from '@/app/modules/im/chat/rows/hints/ChatNotificationView'
import { ChatQuoteView } from '@/app/modules/im/chat/rows/quote/ChatQuoteView'
import { CustomTabBar } from '@/im_common/bar/CustomTabBar'
import { TitleBar } from '@/im_common/bar/TitleBar'
import { CustomType } from '@/im_common/messages/CustomType'
import { ContentType, MessageStatus, SessionType } from '@/platform/im_engine/codes'
import { conversationInfoSchema, type Message, messageSchema } from '@/platform/im_engine/records'
import { definePage } from '@/platform/navigation'
import { Helper } from '@/x_app_design/overlay/Helper'
import styles from './ChatRowsPage.module.css'
import { type Content, sampleContents } from './sampleContents'

/** Nobody is signed in here: that is whom the own messages are from. */
const me = { sendID: '', senderNickname: '小明', senderFaceUrl: `${location.origin}/media/avatar/1001.svg` }
const hong = {
  sendID: '1002',
  senderNickname: '小红',
  senderFaceUrl: `${location.origin}/media/avatar/1002.svg`,
}
const [hongUser, gangUser] = [
  { userID: '1002', nickname: '小红', faceURL: '' },
  { userID: '1003', nickname: '小刚', faceURL: '' },
]

const notice = (contentType: number, detail: object): Content => ({
  contentType,
  notificationElem: { detail: JSON.stringify(detail) },
})
const hint = (customType: number, fields: object = {}): Content => ({
  contentType: ContentType.custom,
  customElem: { data: JSON.stringify({ customType, ...fields }), extension: '', description: '' },
})
const revoked = { revokerNickname: '小红', sourceMessageSenderNickname: '小刚', revokeTime: Date.now() }

const hints: Content[] = [
  notice(ContentType.friendAdded, {}),
  notice(ContentType.groupCreated, { opUser: hongUser }),
  notice(ContentType.memberInvited, {
    opUser: hongUser,
    invitedUserList: [gangUser, { ...hongUser, userID: '' }],
  }),
  notice(ContentType.memberMuted, { opUser: hongUser, mutedUser: gangUser, mutedSeconds: 90 }),
  notice(ContentType.groupRenamed, {
    opUser: hongUser,
    group: { groupName: '周末爬山（名字长得要换行的一个群）' },
  }),
  notice(ContentType.revoked, { ...revoked, revokerID: '1002', sourceMessageSendID: '1002' }),
  notice(ContentType.revoked, {
    ...revoked,
    revokerID: '1002',
    revokerRole: 60,
    sourceMessageSendID: '1003',
  }),
  hint(CustomType.callRecord, { data: { state: 'hangup', duration: 65 } }),
  hint(CustomType.refusedByPeer),
  hint(CustomType.notFriends),
  hint(CustomType.removedFromGroup),
  hint(CustomType.groupDismissed),
  hint(CustomType.pinned),
  hint(CustomType.adminAdded, { text: '已将小刚添加为管理员' }),
]

const announcement = notice(ContentType.announcement, {
  opUser: hongUser,
  group: { notification: '每周六早上七点半集合，下雨顺延到周日。\n记得带水，穿防滑的鞋。' },
})

const KINDS = {
  文字: [
    'text',
    'longText',
    'links',
    'markup',
    'mention',
    'quote',
    'quotedPicture',
    'quotedVideo',
    'quotedFile',
    'voice',
  ],
  媒体: [
    'widePicture',
    'highPicture',
    'towerPicture',
    'smallPicture',
    'unmeasuredPicture',
    'lostPicture',
    'video',
    'highVideo',
    'face',
    'sticker',
  ],
  卡片: [
    'file',
    'shortFile',
    'card',
    'location',
    'meetingInvitation',
    'meetingShare',
    'gift',
    'redEnvelope',
    'miniProgram',
  ],
}
const TABS = [...Object.keys(KINDS), '状态', '提示']

let count = 0
function message(content: Content, fields: Partial<Message>): Message {
  return messageSchema.parse({
    clientMsgID: String(++count),
    sessionType: SessionType.group,
    status: MessageStatus.sent,
    sendTime: Date.now(),
    isRead: true,
    ...content,
    ...fields,
  })
}
const bothWays = (content: Content, fields: Partial<Message> = {}) => [
  message(content, { ...hong, ...fields }),
  message(content, { ...me, ...fields }),
]

function messagesOf(tab: string): Message[] {
  if (tab === '提示') return [...hints.map((content) => message(content, hong)), ...bothWays(announcement)]
  if (tab !== '状态')
    return KINDS[tab as keyof typeof KINDS].flatMap((kind) => bothWays(sampleContents[kind]))
  const { text, video, widePicture } = sampleContents
  const single = { sessionType: SessionType.single }
  return [
    ...bothWays(text, { ...single, exMap: { showTime: true } }),
    ...bothWays(text, { ...single, hasReadTime: Date.now() }),
    ...[text, widePicture, video].flatMap((content) => [
      message(content, { ...me, ...single, isRead: false, status: MessageStatus.sending }),
      message(content, { ...me, ...single, isRead: false, status: MessageStatus.failed }),
    ]),
    ...bothWays({ contentType: 999 }),
  ]
}

function ChatRowsPage() {
  const [tab, setTab] = useState(0)
  const isSingle = TABS[tab] === '状态'
  const partner = isSingle ? { userID: '1002', showName: '小红' } : { groupID: '1', showName: '小红' }
  const [chat, messages] = [
    new ChatLogic(conversationInfoSchema.parse({ conversationType: isSingle ? 1 : 3, ...partner })),
    messagesOf(TABS[tab]),
  ]
  return (
    <div className={styles.page}>
      <TitleBar title="聊天消息" />
      <CustomTabBar labels={TABS} index={tab} onTabChanged={setTab} />
      <ChatNotificationView
        icon={Megaphone}
        text="每周六早上七点半集合，下雨顺延到周日。记得带水，穿防滑的鞋。"
        onPress={() => Helper.toast('群公告')}
      />
      <div
        key={tab}
        className={styles.list}
        onDoubleClick={() => {
          chat.messageLogic.locatedID = messages[0]!.clientMsgID
        }}
      >
        {messages.map((one) => (
          <ChatItemView key={one.clientMsgID} chat={chat} message={one} />
        ))}
      </div>
      <ChatQuoteView
        message={message(sampleContents.longText, hong)}
        onClose={() => Helper.toast('取消引用')}
      />
    </div>
  )
}

export default definePage({ view: ChatRowsPage })
