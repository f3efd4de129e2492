import { CustomType } from '@/core/messaging/CustomType'
import { toast } from '@/design/overlay/feedback'
import { createFailedHintMessage } from '@/modules/im/messages/createFailedHintMessage'
import { ImError, imEngine } from '@/platform/im_engine'
import { ErrorCode, MAX_FILE_BYTES, MessageStatus, SessionType } from '@/platform/im_engine/codes'
import type { Message } from '@/platform/im_engine/records'
import type { ChatController } from '../ChatController'

/** The lines that explain in the chat why a message couldn't be sent, by error code. */
const HINTS: Record<string, number> = {
  [ErrorCode.blacklisted]: CustomType.refusedByPeer,
  [ErrorCode.notFriends]: CustomType.notFriends,
  [ErrorCode.notAMember]: CustomType.removedFromGroup,
  [ErrorCode.groupDismissed]: CustomType.groupDismissed,
}

/** The receiver of a message. Without an id it is the open chat. */
export interface Target {
  userID?: string
  groupID?: string
}

/** Options for pictures and videos, as the engine's `sendMessage` takes them. */
type Media = Pick<Parameters<typeof imEngine.sendMessage>[0], 'quality' | 'behind'>

interface Options extends Target, Media {
  /** The message is safe before the engine has stored it, so it is shown at once. */
  isSafe?: boolean
}

export const TOO_LARGE = `文件不能超过${MAX_FILE_BYTES / 1024 / 1024}MB`

/** What a toast says of other failures, which aren't the receiver's. */
const WORDS: Record<string, string> = {
  [ErrorCode.tooLarge]: TOO_LARGE,
  [ErrorCode.full]: '手机存储已满，消息未发送，请清理空间',
}

/** Sends messages from an open chat, into it or to others. */
export class ChatSending {
  constructor(private readonly chat: ChatController) {}

  /** Answers whether the message has arrived. */
  async sendMessage(message: Message, { isSafe, quality, behind, ...to }: Options = {}): Promise<boolean> {
    const { userID, groupID } = this.chat.conversationInfo
    const target = to.userID || to.groupID ? to : { userID, groupID }
    const sent = addressed(message, target)
    if (isSafe) this.show(sent, target)
    return this.deliver(sent, target, { isShown: isSafe, quality, behind })
  }

  /** Shows a message if it belongs to this chat. What shows is safe: nearly always the engine has stored it before. */
  private show(message: Message, target: Target) {
    if (!this.isHere(target)) return
    const isNew = !this.chat.messageList.has(message.clientMsgID)
    this.chat.messageList.add(message)
    if (isNew) this.chat.scrollBottom()
  }

  async resend({ clientMsgID }: Message) {
    const message = this.chat.messageList.get(clientMsgID)
    if (message?.status !== MessageStatus.failed) return
    this.chat.messageList.patch(clientMsgID, { status: MessageStatus.sending })
    const { userID, groupID } = this.chat.conversationInfo
    await this.deliver(message, { userID, groupID })
  }

  private async deliver(
    message: Message,
    target: Target,
    { isShown = false, ...media }: Media & { isShown?: boolean } = {},
  ): Promise<boolean> {
    const onStored = (stored: Message) => {
      // If it was there before, the user may have deleted it meanwhile.
      if (isShown) this.chat.messageList.patch(stored.clientMsgID, stored)
      else this.show(stored, target)
      isShown = true
      this.chat.inputController.textsOnTheirWay.remove(stored.clientMsgID)
    }
    try {
      this.chat.messageList.settle(await imEngine.sendMessage({ message, ...target, ...media, onStored }))
      return true
    } catch (error) {
      // The user has deleted it meanwhile.
      if (error instanceof ImError && error.code === ErrorCode.notFound) return false
      const status = MessageStatus.failed
      if (isShown) this.chat.messageList.patch(message.clientMsgID, { status })
      // The engine couldn't store the message. While the page is open, the user can still send it again.
      else this.show({ ...message, status }, target)
      if (!(error instanceof ImError)) throw error
      const words = WORDS[error.code]
      if (words) toast(words)
      const hint = HINTS[error.code]
      if (hint) await this.tellFailure(hint, target)
      return false
    }
  }

  /** Waits until a message has arrived: before that, a picture has no address. undefined if it fails or is deleted. */
  async whenSent(message: Message): Promise<Message | undefined> {
    const isWaiting = message.status === MessageStatus.sending
    const current = isWaiting ? this.chat.messageList.get(message.clientMsgID) : message
    if (current?.status !== MessageStatus.sending)
      return current?.status === MessageStatus.sent ? current : undefined
    const { userID, groupID } = this.chat.conversationInfo
    // The message isn't sent twice: the engine gives everybody the same answer, even if the chat has closed meanwhile.
    return imEngine.sendMessage({ message: current, userID, groupID }).catch(() => undefined)
  }

  private isHere({ userID, groupID }: Target): boolean {
    const { conversationInfo } = this.chat
    return userID ? userID === conversationInfo.userID : groupID === conversationInfo.groupID
  }

  private async tellFailure(customType: number, { userID, groupID }: Target) {
    const message = await createFailedHintMessage(customType)
    await imEngine.addLocalMessage({ message, userID, groupID })
  }
}

const addressed = (message: Message, { userID = '', groupID = '' }: Target): Message => ({
  ...message,
  recvID: userID,
  groupID,
  sessionType: groupID ? SessionType.group : SessionType.single,
  status: MessageStatus.sending,
})
