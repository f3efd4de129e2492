import type { ConversationInfo, Message } from '@/platform/im_engine/records'

/** What other pages can do with an open chat. */
export interface OpenChat {
  readonly conversationInfo: ConversationInfo
  readonly featured: { refreshFirstFeaturedText(): Promise<unknown> }
  /** Shows a message that another page has sent into it. */
  insertExternalMessage(message: Message): void
  /** Shows a message that was found in the store, however far back it lies. */
  onPosition(message: Message): Promise<void>
}

/** The open chats, the newest last. Pages that lie above a chat find it here. */
export const openChats: OpenChat[] = []
