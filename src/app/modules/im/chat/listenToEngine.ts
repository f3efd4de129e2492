import { type ImEvents, imEngine } from '@/platform/im_engine'
import { SessionType } from '@/platform/im_engine/codes'
import type { Message } from '@/platform/im_engine/records'
import { onRecvMessageRevoked } from './actions/revoke'
import type { ChatLogic } from './ChatLogic'

type Handlers = { [E in keyof ImEvents]?: (chat: ChatLogic, value: ImEvents[E]) => void }

/** What happens elsewhere and shows in an open chat. */
const HANDLERS: Handlers = {
  recvNewMessage: onMessage,
  recvOfflineMessage: onMessage,
  recvMessageRevoked: onRecvMessageRevoked,
}

/** Until the chat closes. */
export function listenToEngine(chat: ChatLogic) {
  for (const event of Object.keys(HANDLERS) as (keyof ImEvents)[]) {
    const handle = HANDLERS[event] as (chat: ChatLogic, value: unknown) => void
    chat.signal.addEventListener(
      'abort',
      imEngine.on(event, (value) => handle(chat, value)),
    )
  }
}

function onMessage(chat: ChatLogic, message: Message) {
  if (isCurrentChat(chat, message)) chat.messageLogic.messageList.add(message)
}

function isCurrentChat({ conversationInfo: { userID, groupID } }: ChatLogic, message: Message) {
  if (message.sessionType === SessionType.group) return message.groupID === groupID
  const peer = message.sendID === imEngine.userID ? message.recvID : message.sendID
  return message.sessionType === SessionType.single && peer === userID
}
