import { observableRef } from 'mobx'
import { ChatController } from '@/modules/im/chat/ChatController'
import { imEngine } from '@/platform/im_engine'
import { groupConversationID, SessionType, singleConversationID } from '@/platform/im_engine/codes'
import { conversationInfoSchema, type Message } from '@/platform/im_engine/records'
import type { ChatTarget } from '../targets/ChatTargets'

const COUNT = 20

/** The newest messages of a chat, to see that it is the right one. */
export class ForwardPreview {
  /** Undefined until they are here. */
  @observableRef accessor messages: Message[] | undefined
  /** It isn't open: it only lends the rows what they read. */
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
      const { messageList } = await imEngine.getAdvancedHistoryMessageList({ conversationID, count: COUNT })
      // As in a group, each shows its sender's name.
      this.messages = messageList.map((message) => ({ ...message, sessionType: SessionType.group }))
    } catch (error) {
      console.warn('Reading a chat to show it:', error)
      this.messages = []
    }
  }
}
