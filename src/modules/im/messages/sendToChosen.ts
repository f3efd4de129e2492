import type { ForwardChoice } from '@/core/messaging/ForwardChoice'
import { imEngine, type OfflinePushInfo } from '@/platform/im_engine'
import type { Message } from '@/platform/im_engine/records'
import { openChats } from '../records/openChats'

type Target = ForwardChoice['checkedList'][number]

/**
 * Sends what `create` makes to each of the chosen people and groups, after the words that go with it; for pages that
 * are no chat. Answers for each whether all of it has arrived. `push` is what phones that sleep show of it.
 */
export function sendToChosen(
  { checkedList, customEx = '' }: ForwardChoice,
  create: () => Promise<Message>,
  push?: OfflinePushInfo,
): Promise<boolean[]> {
  const words = customEx.trim()
  return Promise.all(
    checkedList.map(async (target) => {
      try {
        if (words) await send(await imEngine.createTextMessage(words), target)
        await send(await create(), target, push)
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
  // The engine tells its own device of nothing that it has sent itself, and the chat may stand open below.
  for (const chat of openChats) {
    const { conversationInfo } = chat
    const isHere = groupID ? conversationInfo.groupID === groupID : conversationInfo.userID === userID
    if (isHere) chat.insertExternalMessage(sent)
  }
}
