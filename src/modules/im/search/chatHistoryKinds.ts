import type { SearchResultItem } from '@/platform/im_engine'
import { SessionType } from '@/platform/im_engine/codes'

/** Whether a result comes from a group, not from a chat with one person. */
export const isGroupChatHistory = ({ conversationType }: SearchResultItem) =>
  conversationType !== SessionType.single

export const chatHistoryTitle = (isGroup: boolean) => (isGroup ? '群聊记录' : '聊天记录')
