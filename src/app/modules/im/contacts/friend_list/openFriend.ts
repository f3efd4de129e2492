/*
 * Opens a friend's profile panel with just the three fields it takes.
 */
import type { FriendInfo } from '@/platform/im_engine/records'
import { nav } from '@/platform/navigation'

export const openFriend = ({ userID, nickname, faceURL }: FriendInfo) =>
  nav.to('/user_profile_panel', { userID, nickname, faceURL })
