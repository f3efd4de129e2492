import type { FriendInfo } from '@/platform/im_engine/records'
import { nav } from '@/platform/navigation'
import { userProfileOf } from '../../user_profile/userProfileOf'

/** The list knows him as well as the store does: his page is complete from its first frame. */
export function openFriend(friend: FriendInfo) {
  const { userID, nickname, faceURL } = friend
  userProfileOf(userID).befriend(friend)
  return nav.to('/user_profile_panel', { userID, nickname, faceURL })
}
