import { computed, observable } from 'mobx'
import { toast } from '@/design/overlay/feedback'
import { ContentType, FIRST_NOTICE, MessageStatus } from '@/platform/im_engine/codes'
import type { Message } from '@/platform/im_engine/records'
import { forwardMessages } from '../actions/forwardMessages'
import type { ChatController } from '../ChatController'

const MAX_SELECTED = 100

/** The messages that the user selects in a chat, to forward them together. */
export class ChatSelection {
  @observable accessor isOn = false
  private readonly ids = observable.set<string>()

  constructor(private readonly chat: ChatController) {}

  /** The selected messages in the chat's order, without those that were taken back since. */
  @computed get messages(): Message[] {
    return this.chat.messageList.all.filter((message) => this.isSelected(message) && canSelect(message))
  }

  isSelected({ clientMsgID }: Message): boolean {
    return this.ids.has(clientMsgID)
  }

  enter(message: Message) {
    this.chat.inputController.field.blur()
    this.chat.inputController.closeToolbox()
    this.isOn = true
    this.toggle(message)
  }

  exit() {
    this.isOn = false
    this.ids.clear()
  }

  toggle(message: Message) {
    if (!canSelect(message) || this.ids.delete(message.clientMsgID)) return
    if (this.messages.length < MAX_SELECTED) this.ids.add(message.clientMsgID)
    else toast(`最多只能选择${MAX_SELECTED}条消息`)
  }

  async forward() {
    if (this.messages.length > 0 && (await forwardMessages(this.chat, this.messages))) this.exit()
  }
}

/** Whether a message can be selected. Notices, and cards made for one receiver, can't be forwarded. */
export function canSelect({ contentType, status }: Message): boolean {
  if (status !== MessageStatus.sent || contentType === ContentType.custom) return false
  return contentType < FIRST_NOTICE || contentType === ContentType.announcement
}
