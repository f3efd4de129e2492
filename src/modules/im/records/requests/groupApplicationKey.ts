import type { GroupApplicationInfo } from '@/platform/im_engine/records'

/** The key under which this phone remembers that a group request was seen. */
export const groupApplicationKey = (info: GroupApplicationInfo) =>
  `${info.groupID}-${info.creatorUserID}-${info.reqTime}-${info.userID}--${info.inviterUserID}`
