import type { UserProfile } from '@/modules/im/records/people/UserProfile'
import { imEngine } from '@/platform/im_engine'
import { sendByChoice } from '../../forward_select/sendByChoice'

/**
 * Sends a person's contact card to chats of the user's choice. Under the name that everybody knows: the remark is the
 * user's own business.
 */
export const recommend = ({ userID, nickname, faceURL }: UserProfile) =>
  sendByChoice(() => imEngine.createCardMessage({ userID, nickname, faceURL }))
