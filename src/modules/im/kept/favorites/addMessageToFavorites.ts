import { Apis } from '@/api/Apis'
import { toast } from '@/design/overlay/feedback'
import type { Message } from '@/platform/im_engine/records'
import { bookmarkOf } from './bookmarkOf'

/** Adds a message to the user's favourites, and says whether that has worked. */
export async function addMessageToFavorites(message: Message) {
  try {
    await Apis.userBookmarkAdd(bookmarkOf(message), { quiet: true })
    toast('收藏成功')
  } catch (error) {
    console.warn('Keeping a message:', error)
    toast('收藏失败')
  }
}
