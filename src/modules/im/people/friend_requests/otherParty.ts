import { imEngine } from '@/platform/im_engine'
import type { FriendApplicationInfo } from '@/platform/im_engine/records'

/** The other party of a friend request, and whether the request went to them. */
export function otherParty(application: FriendApplicationInfo) {
  const isSent = application.fromUserID === imEngine.userID
  return isSent
    ? {
        isSent,
        userID: application.toUserID,
        nickname: application.toNickname,
        faceURL: application.toFaceURL,
      }
    : {
        isSent,
        userID: application.fromUserID,
        nickname: application.fromNickname,
        faceURL: application.fromFaceURL,
      }
}
