import { toast } from '@/design/overlay/feedback'
import { showRing } from '@/design/overlay/showRing'
import { whileLoading } from '@/design/overlay/whileLoading'
import { imTexts } from '@/design/strings/imTexts'
import { imEngine } from '@/platform/im_engine'
import type { Message } from '@/platform/im_engine/records'
import { nav } from '@/platform/navigation'
import { find } from '@/platform/registry'
import { ConversationController } from '../records/conversations/ConversationController'

/** Opens the chat of a result above the results, and shows the message there. */
export async function jumpToMessage(conversationID: string, searchMessage: Message) {
  const conversations = find(ConversationController)
  const { clientMsgID } = searchMessage
  const look = () =>
    Promise.all([
      imEngine.getConversations([conversationID]),
      // It may have been deleted while the results were showing.
      imEngine.hasMessage({ conversationID, clientMsgID }),
    ])
  const found = await nav.ifStillHere(whileLoading(look, { look: showRing }))
  if (!found) return
  const [[conversationInfo], isThere] = found
  if (!conversationInfo || !isThere) return toast(imTexts.searchNotFound)
  await conversations.toChat({ conversationInfo, searchMessage, offUntilHome: false })
}
