import { observableRef } from 'mobx'
import { ChatController } from '@/modules/im/chat/ChatController'
import { imEngine } from '@/platform/im_engine'
import { groupConversationID, SessionType, singleConversationID } from '@/platform/im_engine/codes'
import { conversationInfoSchema, type Message } from '@/platform/im_engine/records'
import type { ChatTarget } from '../targets/ChatTargets'

const COUNT = 20

/** The newest messages of a chat, so that the user can see whether it is the right one. */
export class ForwardPreview {
  /** undefined while they are being loaded. */
  @observableRef accessor messages: Message[] | undefined
  /** The rows need a chat to read from. This one is never opened. */
  readonly chat = new ChatController(conversationInfoSchema.parse({ conversationType: SessionType.group }))

  constructor(readonly target: ChatTarget) {
    void this.load()
  }

  private async load() {
    const { sourceID, sessionType } = this.target
    const conversationID =
      sessionType === SessionType.group
        ? groupConversationID(sourceID)
        : singleConversationID(imEngine.userID, sourceID)
    try {
      const { messageList } = await imEngine.getHistory({ conversationID, count: COUNT })
      // As messages of a group, they show the names of their senders.
      this.messages = messageList.map((message) => ({ ...message, sessionType: SessionType.group }))
    } catch (error) {
      console.warn('Reading a chat to show it:', error)
      this.messages = []
    }
  }
}
