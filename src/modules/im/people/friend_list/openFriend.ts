import { userProfileOf } from '@/modules/im/records/people/userProfileOf'
import type { FriendInfo } from '@/platform/im_engine/records'
import { nav } from '@/platform/navigation'

/** Opens the page of a friend from a list. The list's record fills it, so it is complete from its first frame. */
export function openFriend(friend: FriendInfo) {
  const { userID, nickname, faceURL } = friend
  userProfileOf(userID).befriend(friend)
  return nav.to('/user_profile_panel', { userID, nickname, faceURL })
}
