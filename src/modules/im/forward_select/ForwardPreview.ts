import { observableRef } from 'mobx'
import { imEngine } from '@/platform/im_engine'
import { SessionType } from '@/platform/im_engine/codes'
import type { Message } from '@/platform/im_engine/records'
import { ChatLogic } from '../chat/ChatLogic'
import type { ForwardTarget } from './ChatForwardLogic'

const COUNT = 20

/** The newest messages of a chat, to see that it is the right one. */
export class ForwardPreview {
  /** Undefined until they are here. The chat is not open: it only lends its rows what they read. */
  @observableRef accessor content: { chat: ChatLogic; messages: Message[] } | undefined

  constructor(readonly target: ForwardTarget) {
    void this.load()
  }

  private async load() {
    const { sourceID, sessionType } = this.target
    const info = await imEngine.getOneConversation({ sourceID, sessionType })
    const { conversationID } = info
    const { messageList } = await imEngine.getAdvancedHistoryMessageList({ conversationID, count: COUNT })
    // As in a group, each shows its sender's name.
    const messages = messageList.map((message) => ({ ...message, sessionType: SessionType.group }))
    this.content = { chat: new ChatLogic(info), messages }
  }
}
