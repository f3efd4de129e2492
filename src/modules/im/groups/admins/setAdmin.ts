import { CustomType } from '@/core/messaging/CustomType'
import { sendToChosen } from '@/core/messaging/sendToChosen'
import { imEngine } from '@/platform/im_engine'
import { Role } from '@/platform/im_engine/codes'
import type { GroupMembersInfo } from '@/platform/im_engine/records'

/** Makes a member an administrator, or an ordinary member again. A line in the group's chat tells everybody. */
export async function setAdmin({ groupID, userID, nickname }: GroupMembersInfo, isAdmin: boolean) {
  await imEngine.setGroupMemberInfo({ groupID, userID, roleLevel: isAdmin ? Role.admin : Role.member })
  const text = `已将${nickname || userID}${isAdmin ? '添加为管理员' : '移出管理员'}`
  const customType = isAdmin ? CustomType.adminAdded : CustomType.adminRemoved
  // Nobody waits for this line: the change holds even if the line isn't sent.
  void sendToChosen({ checkedList: [{ groupID }] }, () =>
    imEngine.createCustomMessage({ data: JSON.stringify({ customType, text }), description: text }),
  )
}
