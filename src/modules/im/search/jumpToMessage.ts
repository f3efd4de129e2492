import { imEngine } from '@/platform/im_engine'
import type { Message } from '@/platform/im_engine/records'
import { find } from '@/platform/registry'
import { toast } from '@/x_app_design/overlay/feedback'
import { LoadingView } from '@/x_app_design/overlay/LoadingView'
import { StrRes } from '@/x_app_design/strings/StrRes'
import { ConversationController } from '../records/conversations/ConversationController'

/** Opens the chat of a hit over the results, at the hit. */
export async function jumpToMessage(conversationID: string, searchMessage: Message) {
  const conversations = find(ConversationController)
  const [conversationInfo] = await LoadingView.wrap(() => imEngine.getConversations([conversationID]))
  if (!conversationInfo) return toast(StrRes.searchNotFound)
  await conversations.toChat({ conversationInfo, searchMessage, offUntilHome: false })
}
