import type { Message } from '@/platform/im_engine/records'
import type { ChatHistoryLogic } from './ChatHistoryLogic'

export interface ItemProps {
  logic: ChatHistoryLogic
  message: Message
}
