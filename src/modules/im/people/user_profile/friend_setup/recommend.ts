import { sendByChoice } from '@/modules/im/choosing/forward_select/sendByChoice'
import type { UserProfile } from '@/modules/im/records/people/UserProfile'
import { imEngine } from '@/platform/im_engine'

/**
 * Sends a person's contact card to chats of the user's choice. Under the name that everybody knows: the remark is the
 * user's own business.
 */
export const recommend = ({ userID, nickname, faceURL }: UserProfile) =>
  sendByChoice(() => imEngine.createCardMessage({ userID, nickname, faceURL }))
