import { sendByChoice } from '@/modules/im/choosing/forward_select/sendByChoice'
import type { UserProfile } from '@/modules/im/records/people/UserProfile'
import { imEngine } from '@/platform/im_engine'

/** Sends a person's contact card to chats that the user chooses. It never shows the user's own remark. */
export const recommend = ({ userID, nickname, faceURL }: UserProfile) =>
  sendByChoice(() => imEngine.createCardMessage({ userID, nickname, faceURL }), { scene: 'sendUserCard' })
