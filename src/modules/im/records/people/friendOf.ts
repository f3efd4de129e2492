import { imEngine } from '@/platform/im_engine'

/**
 * A friend by his own name, for whatever others read: the chat's is the remark that the user has given him. undefined
 * for whoever is no friend.
 */
export async function friendOf(userID: string) {
  const [friend] = await imEngine.getFriendsInfo({ userIDList: [userID], filterBlack: false })
  return friend
}
