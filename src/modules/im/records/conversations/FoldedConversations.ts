import { computed } from 'mobx'
import type { ConversationInfo } from '@/platform/im_engine/records'
import type { ConversationRow } from './Conversation'

/** The row that stands for all folded groups. It shows the newest message among them. */
export class FoldedConversations implements ConversationRow {
  static readonly ID = '__folded_conversations__'

  constructor(private readonly rows: () => ConversationRow[]) {}

  @computed get info(): ConversationInfo {
    const folded = this.rows().map(({ info }) => info)
    return {
      ...folded.reduce((one, other) => (other.latestMsgSendTime > one.latestMsgSendTime ? other : one)),
      conversationID: FoldedConversations.ID,
      showName: '折叠的聊天',
      unreadCount: folded.reduce((sum, { unreadCount }) => sum + unreadCount, 0),
    }
  }
}
