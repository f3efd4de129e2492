import type { ConversationInfo, Message } from '@/platform/im_engine/records'

/** What others may do with a chat that is open. */
export interface OpenChat {
  readonly conversationInfo: ConversationInfo
  readonly featured: { refreshFirstFeaturedText(): Promise<unknown> }
  /** Shows a message that another page has sent into it. */
  insertExternalMessage(message: Message): void
  /** Shows a message that was found in the store, however far back it lies. */
  onPosition(message: Message): Promise<void>
}

/** The chats that are open one over the other, the newest last. Pages above a chat find it here. */
export const openChats: OpenChat[] = []
