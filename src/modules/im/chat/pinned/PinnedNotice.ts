import { observableRef, when } from 'mobx'
import * as z from 'zod/mini'
import { id } from '@/api/records/atoms'
import { tryAgainText } from '@/core/failures/tryAgainText'
import { CustomType } from '@/core/messaging/CustomType'
import { parseCustomMessage } from '@/core/messaging/parseCustomMessage'
import { toast } from '@/design/overlay/feedback'
import { dayKey } from '@/modules/im/messages/time/dayKey'
import { type GroupPinnedMessage, messagingPreferences } from '@/modules/im/records/messagingPreferences'
import { imEngine } from '@/platform/im_engine'
import { MessageStatus } from '@/platform/im_engine/codes'
import type { Message } from '@/platform/im_engine/records'
import type { Lifecycle } from '@/platform/registry'
import { clock } from '@/platform/time/clock'
import { serverTime } from '@/platform/time/serverTime'
import type { ChatController } from '../ChatController'

const Payload = z.object({ customType: z.literal(CustomType.pinned), text: id, setAt: id, pinId: id })
const PAGE_SIZE = 200

/** A text that the owner or an administrator puts on top of a group. Each member sees it once, on the same day. */
export class PinnedNotice implements Lifecycle {
  /** The text that the user hasn't confirmed yet. */
  @observableRef accessor popup: GroupPinnedMessage | null = null

  constructor(private readonly chat: ChatController) {}

  onInit() {
    const { isGroupChat, messageController, groupController, signal } = this.chat
    if (!isGroupChat) return
    when(
      () => !messageController.isFirstLoad && groupController.ownerAndAdmin.length > 0,
      () => this.recall().catch((error) => console.warn('Looking for what stands on top of a group:', error)),
      { signal },
    )
  }

  /** Puts a text message on top of the group, for all members. */
  async setGroupPinnedFromMessage({ textElem }: Message) {
    const { groupID } = this.chat.conversationInfo
    const text = textElem?.content.trim()
    if (!groupID || !text) return
    // In microseconds, because other phones write it so.
    const pin = { text, dateStr: dayKey(), pinId: String(serverTime.now * 1000) }
    const payload = { customType: CustomType.pinned, text, setAt: pin.dateStr, pinId: pin.pinId }
    const message = await imEngine.createCustomMessage({
      data: JSON.stringify(payload),
      description: '群置顶消息',
    })
    try {
      this.chat.insertExternalMessage(await imEngine.sendMessage({ message, groupID }))
    } catch (error) {
      console.warn('Putting a message on top:', error)
      toast(tryAgainText)
      // A line of this kind can't show that it has failed: if it stayed, the chat would say that the message is on top.
      const { clientMsgID } = message
      this.chat.messageList.remove(clientMsgID)
      return imEngine.deleteMessage(clientMsgID)
    }
    this.updatePinnedPopup(pin)
  }

  /** Looks whether a message that has arrived puts something on top. */
  receive(message: Message) {
    const pin = this.pinOf(message)
    if (pin) this.updatePinnedPopup(pin)
  }

  /** The user has read the text. */
  dismissPinnedPopup() {
    if (this.popup)
      messagingPreferences.putGroupPinnedDismissed(this.chat.conversationInfo.groupID, this.popup.pinId)
    this.popup = null
  }

  private updatePinnedPopup(pin: GroupPinnedMessage) {
    messagingPreferences.putGroupPinnedMessage(this.chat.conversationInfo.groupID, pin)
    this.checkShowPinnedPopup()
  }

  private checkShowPinnedPopup() {
    const { groupID } = this.chat.conversationInfo
    const pin = messagingPreferences.getGroupPinnedMessage(groupID)
    if (pin?.dateStr === dayKey() && pin.pinId !== messagingPreferences.getGroupPinnedDismissed(groupID))
      this.popup = pin
  }

  /** Finds what was put on top while the chat was closed. */
  private async recall() {
    const pin = await this.newestOfToday()
    if (pin) this.updatePinnedPopup(pin)
    else this.checkShowPinnedPopup()
  }

  /** Searches the whole day, however many messages have been written since. */
  private async newestOfToday(): Promise<GroupPinnedMessage | undefined> {
    const { conversationID } = this.chat.conversationInfo
    const startOfDay = clock.today
    let messages: readonly Message[] = this.chat.messageList.all
    while (!this.chat.signal.aborted) {
      const pin = messages.map((message) => this.pinOf(message)).findLast(Boolean)
      if (pin) return pin
      const [startMsg] = messages
      if (!startMsg || startMsg.sendTime < startOfDay) return
      const page = { conversationID, startMsg, count: PAGE_SIZE }
      messages = (await imEngine.getHistory(page)).messageList
    }
  }

  /** What a message puts on top, if its sender may do that: any member could send a message of this form. */
  private pinOf(message: Message): GroupPinnedMessage | undefined {
    const { data } = z.safeParse(Payload, parseCustomMessage(message))
    if (!data?.text || !data.setAt || message.status !== MessageStatus.sent) return
    if (!this.chat.groupController.ownerAndAdmin.some(({ userID }) => userID === message.sendID)) return
    return { text: data.text, dateStr: data.setAt, pinId: data.pinId || message.clientMsgID }
  }
}
