import type { Message } from '@/platform/im_engine/records'
import type { ChatController } from '../ChatController'

/** What a row gets, and all views inside it. */
export interface RowProps {
  chat: ChatController
  message: Message
}
