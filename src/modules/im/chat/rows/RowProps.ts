import type { Message } from '@/platform/im_engine/records'
import type { ChatController } from '../ChatController'

/** All that a row and the views in it are given. */
export interface RowProps {
  chat: ChatController
  message: Message
}
