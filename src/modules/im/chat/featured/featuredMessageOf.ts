import type { FeaturedMessage } from '@/api/catalogue/messaging'
import { bookmarkOf } from '@/modules/im/kept/favorites/bookmarkOf'
import type { Message } from '@/platform/im_engine/records'

/** A message in the form in which the server keeps it as featured. */
export const featuredMessageOf = (message: Message, groupId: string): FeaturedMessage => ({
  ...bookmarkOf(message),
  groupId,
  messageId: message.clientMsgID,
})
