import { imEngine } from '@/platform/im_engine'
import { ContentType } from '@/platform/im_engine/codes'
import type { Message, RevokedInfo } from '@/platform/im_engine/records'
import type { ChatController } from '../ChatController'
import { revokedMessages } from '../messages/revokedMessages'
import { writtenIn } from '../messages/writtenIn'

/** Takes a message back. The list changes when the engine reports that, to the author too. */
export async function revokeMessage({ conversationInfo }: ChatController, message: Message) {
  const { clientMsgID, sendID } = message
  const written = sendID === imEngine.userID && writtenIn(message)
  if (written) {
    await revokedMessages
      .put(clientMsgID, written)
      .catch((error) => console.warn('Keeping a text to write it anew:', error))
  }
  await imEngine.revokeMessage({ conversationID: conversationInfo.conversationID, clientMsgID })
}

/** Somebody has taken a message back. A notice takes its place. */
export function onRevoked(chat: ChatController, info: RevokedInfo) {
  if (chat.quoteMsg?.clientMsgID === info.clientMsgID) chat.quoteMsg = null
  chat.messageList.patch(info.clientMsgID, {
    contentType: ContentType.revoked,
    notificationElem: { detail: JSON.stringify(info) },
  })
  if (chat.featured.firstFeaturedText) void chat.featured.refreshFirstFeaturedText()
}
