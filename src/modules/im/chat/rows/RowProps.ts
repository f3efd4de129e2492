import type { Message } from '@/platform/im_engine/records'
import type { ChatLogic } from '../ChatLogic'

/** All that a row and the views in it are given. */
export interface RowProps {
  chat: ChatLogic
  message: Message
}
