import { toast } from '@/design/overlay/feedback'
import { showRing } from '@/design/overlay/showRing'
import { whileLoading } from '@/design/overlay/whileLoading'
import { imTexts } from '@/design/strings/imTexts'
import { imEngine } from '@/platform/im_engine'
import type { Message } from '@/platform/im_engine/records'
import { find } from '@/platform/registry'
import { ConversationController } from '../records/conversations/ConversationController'

/** Opens the chat of a result above the results, and shows the message there. */
export async function jumpToMessage(conversationID: string, searchMessage: Message) {
  const conversations = find(ConversationController)
  const [conversationInfo] = await whileLoading(() => imEngine.getConversations([conversationID]), {
    look: showRing,
  })
  if (!conversationInfo) return toast(imTexts.searchNotFound)
  await conversations.toChat({ conversationInfo, searchMessage, offUntilHome: false })
}
