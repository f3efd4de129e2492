import type { FeaturedMessage } from '@/api/catalogue/messaging'
import { ChatFavoriteService } from '@/modules/im/kept/favorites/ChatFavoriteService'
import type { Message } from '@/platform/im_engine/records'

/** A message of a group as the server takes it to be kept there. */
export const featuredMessageOf = (message: Message, groupId: string): FeaturedMessage => ({
  ...ChatFavoriteService.bookmarkOf(message),
  groupId,
  messageId: message.clientMsgID,
})
