import { imEngine } from '@/platform/im_engine'

/**
 * A friend's record, with the name that everybody knows. Texts that other people read take it from here, because the
 * title of a chat may be the user's own remark. undefined if the person is no friend.
 */
export async function friendOf(userID: string) {
  const [friend] = await imEngine.getFriendsInfo({ userIDList: [userID], filterBlack: false })
  return friend
}
