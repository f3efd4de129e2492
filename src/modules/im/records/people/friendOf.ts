import { imEngine } from '@/platform/im_engine'

/**
 * A friend with his own name, for everything that other people read. The title of a chat may be the user's remark
 * instead. undefined if the person is no friend.
 */
export async function friendOf(userID: string) {
  const [friend] = await imEngine.getFriendsInfo({ userIDList: [userID], filterBlack: false })
  return friend
}
