import type { SelectedContact } from '@/core/messaging/SelectContacts'
import type { GroupInfo } from '@/platform/im_engine/records'

/** A group as the picker keeps it among the chosen. */
export const choiceOf = ({ groupID, groupName, faceURL }: GroupInfo): SelectedContact => ({
  userID: groupID,
  nickname: groupName,
  faceURL,
  remark: '',
  isGroup: true,
})
