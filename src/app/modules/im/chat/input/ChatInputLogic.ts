import { observable } from 'mobx'
import { imEngine } from '@/platform/im_engine'
import type { Message } from '@/platform/im_engine/records'
import type { ChatLogic } from '../ChatLogic'

/** What the user writes in an open chat. */
export class ChatInputLogic {
  @observable accessor text = ''
  /** "对方正在输入..." while the peer writes. */
  @observable accessor typingText = ''

  constructor(private readonly chat: ChatLogic) {}

  /** Without a text the field's is sent, and the field cleared. */
  async sendTextMsg(text = '') {
    const content = text || this.text.trim()
    if (!content) return
    const message = await imEngine.createTextMessage(content)
    if (!text) this.clearInput()
    await this.chat.sendMessageInternal(message)
  }

  clearInput() {
    this.text = ''
  }

  /** Mentions the message's sender. */
  onLongPressAvatar(_message: Message) {}

  /** Takes back into the field what the user wrote in a message that he revoked; `notice` stands in its place. */
  reEditMessage(_notice: Message) {}

  /** Closes toolbox, emoji and voice panels. */
  closeToolbox() {}
}
