import type { ChatController } from './ChatController'

/** The chats that are open one over the other, the newest last: pages above a chat and other modules find it here. */
export const openChats: ChatController[] = []
