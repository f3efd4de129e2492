import { toast } from '@/design/overlay/feedback'
import { LoadingView } from '@/design/overlay/LoadingView'
import { StrRes } from '@/design/strings/StrRes'
import { imEngine } from '@/platform/im_engine'
import type { Message } from '@/platform/im_engine/records'
import { find } from '@/platform/registry'
import { ConversationController } from '../records/conversations/ConversationController'

/** Opens the chat of a hit over the results, at the hit. */
export async function jumpToMessage(conversationID: string, searchMessage: Message) {
  const conversations = find(ConversationController)
  const [conversationInfo] = await LoadingView.wrap(() => imEngine.getConversations([conversationID]))
  if (!conversationInfo) return toast(StrRes.searchNotFound)
  await conversations.toChat({ conversationInfo, searchMessage, offUntilHome: false })
}
