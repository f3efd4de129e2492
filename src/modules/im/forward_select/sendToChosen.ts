import type { ForwardChoice } from '@/core/messaging/ForwardChoice'
import { imEngine } from '@/platform/im_engine'
import type { Message } from '@/platform/im_engine/records'
import { openChats } from '../chat/openChats'

type Target = ForwardChoice['checkedList'][number]

/**
 * Sends what `create` makes to each of the chosen people and groups, after the words that go with it; for pages that
 * are no chat. Answers for each whether all of it has arrived.
 */
export function sendToChosen(
  { checkedList, customEx = '' }: ForwardChoice,
  create: () => Promise<Message>,
): Promise<boolean[]> {
  const words = customEx.trim()
  return Promise.all(
    checkedList.map(async (target) => {
      try {
        if (words) await send(await imEngine.createTextMessage(words), target)
        await send(await create(), target)
        return true
      } catch (error) {
        console.warn('Sending to a chosen chat:', error)
        return false
      }
    }),
  )
}

async function send(message: Message, { userID, groupID }: Target) {
  const sent = await imEngine.sendMessage({ message, ...(groupID ? { groupID } : { userID }) })
  // The engine tells its own device of nothing that it has sent itself, and the chat may stand open below.
  for (const chat of openChats) {
    const { conversationInfo } = chat
    const isHere = groupID ? conversationInfo.groupID === groupID : conversationInfo.userID === userID
    if (isHere) chat.insertExternalMessage(sent)
  }
}
