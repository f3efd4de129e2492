import type { SearchResultItem } from '@/platform/im_engine'
import { SessionType } from '@/platform/im_engine/codes'

/** Whether something was found in a group; else in a chat with one person. */
export const isGroupChatHistory = ({ conversationType }: SearchResultItem) =>
  conversationType !== SessionType.single

export const chatHistoryTitle = (isGroup: boolean) => (isGroup ? '群聊记录' : '聊天记录')
