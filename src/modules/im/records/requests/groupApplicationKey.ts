import type { GroupApplicationInfo } from '@/platform/im_engine/records'

/** What a group request is remembered by once it has been seen. */
export const groupApplicationKey = (info: GroupApplicationInfo) =>
  `${info.groupID}-${info.creatorUserID}-${info.reqTime}-${info.userID}--${info.inviterUserID}`
