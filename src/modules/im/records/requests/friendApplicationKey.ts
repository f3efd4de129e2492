import type { FriendApplicationInfo } from '@/platform/im_engine/records'

/** The key under which this phone remembers a friend request. */
export const friendApplicationKey = ({ fromUserID, toUserID, createTime }: FriendApplicationInfo) =>
  `${fromUserID}-${toUserID}-${createTime}`
