import type { FriendApplicationInfo } from '@/platform/im_engine/records'

/** Names a friend request, on this phone and in what it remembers. */
export const friendApplicationKey = ({ fromUserID, toUserID, createTime }: FriendApplicationInfo) =>
  `${fromUserID}-${toUserID}-${createTime}`
