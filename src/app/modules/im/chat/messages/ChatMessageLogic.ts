import { observable, observableShallow } from 'mobx'
import type { MsgStreamEv } from '@/im_common/models/MsgStreamEv'
import { imEngine } from '@/platform/im_engine'
import { MessageStatus, SessionType } from '@/platform/im_engine/codes'
import type { Message } from '@/platform/im_engine/records'
import type { ChatLogic } from '../ChatLogic'
import { MessageList } from './MessageList'
import { Stream } from './Stream'

const PAGE_SIZE = 15

/** What the view of the list does for the logic. */
export interface MessageListView {
  toEnd(): void
  /** Brings a message that is in the list to the middle of the screen. */
  show(clientMsgID: string): Promise<void>
}

interface Target {
  userID?: string
  groupID?: string
}

/** The messages of an open chat: its history, what arrives, what is sent and what has been read. */
export class ChatMessageLogic {
  readonly messageList = new MessageList()
  /** Pictures and videos of a pick that stand in the list and are not sent yet. */
  tempMessages: Message[] = []
  /** What became of each message that was sent: true sent or on its way again, false failed. */
  readonly sendStatusSub = new Stream<MsgStreamEv<boolean>>()
  /** Who has another name or face than the messages say, by user id. */
  @observableShallow accessor memberInfoMap = new Map<string, { nickname: string; faceURL: string }>()
  /** The list stands at its newest end and stays there whatever comes; only the user's finger ends this. */
  @observable accessor atNewest = true
  view: MessageListView | null = null

  constructor(private readonly chat: ChatLogic) {}

  async onInit() {
    const { conversationID } = this.chat.conversationInfo
    const { messageList } = await imEngine.getAdvancedHistoryMessageList({ conversationID, count: PAGE_SIZE })
    this.messageList.prepend(messageList)
  }

  /** Sends to this chat, or to the person or group that is named; `addToUI` false: it stands in the list already. */
  async sendMessageInternal(
    message: Message,
    { addToUI = true, ...target }: Target & { addToUI?: boolean } = {},
  ) {
    const { userID, groupID } = this.chat.conversationInfo
    const to = target.userID || target.groupID ? target : { userID, groupID }
    const isHere = to.userID ? to.userID === userID : to.groupID === groupID
    const addressed: Message = {
      ...message,
      recvID: to.userID ?? '',
      groupID: to.groupID ?? '',
      sessionType: to.groupID ? SessionType.group : SessionType.single,
      status: MessageStatus.sending,
    }
    if (isHere && addToUI) {
      this.messageList.add(addressed)
      this.scrollBottom()
    }
    const msgId = message.clientMsgID
    try {
      this.messageList.patch(msgId, await imEngine.sendMessage({ message: addressed, ...to }))
      this.sendStatusSub.send({ msgId, value: true })
    } catch {
      this.messageList.patch(msgId, { status: MessageStatus.failed })
      this.sendStatusSub.send({ msgId, value: false })
    }
  }

  /** Sends a failed message again. */
  async failedResend(message: Message) {
    if (message.status === MessageStatus.sending) return
    this.messageList.patch(message.clientMsgID, { status: MessageStatus.sending })
    this.sendStatusSub.send({ msgId: message.clientMsgID, value: true })
    await this.sendMessageInternal(message, { addToUI: false })
  }

  /** A message that somebody else of ours has sent to this conversation. */
  insertExternalMessage(message: Message) {
    if (this.messageList.has(message.clientMsgID)) return
    this.messageList.add(message)
    this.scrollBottom()
  }

  /** Shows a message, also one that isn't loaded yet. */
  async onPosition(message: Message) {
    if (this.messageList.has(message.clientMsgID)) await this.view?.show(message.clientMsgID)
  }

  scrollBottom() {
    this.atNewest = true
    this.view?.toEnd()
  }

  /** The row has come wholly into sight, or left it. */
  markMessageAsRead(_message: Message, _isVisible: boolean) {}

  /** The time to write above the message, if there is one. */
  getShowTime(_message: Message): string | undefined {
    return undefined
  }

  getNewestNickname(message: Message): string {
    return this.memberInfoMap.get(message.sendID)?.nickname ?? message.senderNickname
  }

  getNewestFaceURL(message: Message): string {
    return this.memberInfoMap.get(message.sendID)?.faceURL ?? message.senderFaceUrl
  }
}
