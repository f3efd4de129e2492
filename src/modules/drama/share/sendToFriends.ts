import { dramaInvitation } from '@/core/common/dramaInvitation'
import { sendByChoice } from '@/modules/im/forward_select/sendByChoice'
import { imEngine } from '@/platform/im_engine'

/** Invites people and groups of the application's own chat to watch along. */
export function sendToFriends(drama: string) {
  const { title, description, url } = dramaInvitation(drama)
  return sendByChoice(() => imEngine.createTextMessage(`${title}，${description}\n${url}`))
}
