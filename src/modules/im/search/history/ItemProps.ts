import type { Message } from '@/platform/im_engine/records'
import type { ChatHistoryController } from './ChatHistoryController'

export interface ItemProps {
  controller: ChatHistoryController
  message: Message
}
