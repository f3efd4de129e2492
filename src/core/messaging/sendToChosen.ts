import { imEngine } from '@/platform/im_engine'
import type { OfflinePushInfo } from '@/platform/im_engine/operations'
import type { Message } from '@/platform/im_engine/records'
import type { ForwardChoice } from './ForwardChoice'
import { openChats } from './openChats'

type Target = ForwardChoice['checkedList'][number]

/**
 * For pages that aren't a chat: sends a message from `create` to each chosen person and group, after the user's text.
 * Answers for each whether everything has arrived. `offlinePushInfo` is what closed applications show of the message.
 */
export function sendToChosen(
  { checkedList, customEx = '' }: ForwardChoice,
  create: () => Promise<Message>,
  offlinePushInfo?: OfflinePushInfo,
): Promise<boolean[]> {
  const words = customEx.trim()
  return Promise.all(
    checkedList.map(async (target) => {
      try {
        if (words) await send(await imEngine.createTextMessage(words), target)
        await send(await create(), target, offlinePushInfo)
        return true
      } catch (error) {
        console.warn('Sending to a chosen chat:', error)
        return false
      }
    }),
  )
}

async function send(message: Message, { userID, groupID }: Target, offlinePushInfo?: OfflinePushInfo) {
  const to = groupID ? { groupID } : { userID }
  const sent = await imEngine.sendMessage({ message, ...to, offlinePushInfo })
  // The engine doesn't report what this device has sent itself, so an open chat has to be told.
  for (const chat of openChats) {
    const { conversationInfo } = chat
    const isHere = groupID ? conversationInfo.groupID === groupID : conversationInfo.userID === userID
    if (isHere) chat.insertExternalMessage(sent)
  }
}
