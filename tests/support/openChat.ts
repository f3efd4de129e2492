import { afterEach } from 'vitest'
import { ChatController } from '@/modules/im/chat/ChatController'
import { imEngine } from '@/platform/im_engine'
import { SessionType } from '@/platform/im_engine/codes'
import type { Message } from '@/platform/im_engine/records'
import { account, Scope } from '@/platform/registry'
import { when } from './when'

const pages: Scope[] = []

/** Opens a chat's page on the application's own phone, without drawing it. It closes after the test. */
export async function openChat(
  partner: { userID: string } | { groupID: string },
  searchMessage?: Message,
): Promise<ChatController & { leave(): void }> {
  const isGroup = 'groupID' in partner
  const info = await imEngine.getConversationWith({
    sourceID: isGroup ? partner.groupID : partner.userID,
    sessionType: isGroup ? SessionType.group : SessionType.single,
  })
  account.change(imEngine.userID)
  const page = new Scope('chat', account)
  pages.push(page)
  page.lazyPut(ChatController, () => new ChatController(info, searchMessage))
  const chat = page.find(ChatController)
  page.ready()
  await when(() => !chat.messageController.isFirstLoad)
  return Object.assign(chat, { leave: () => page.close() })
}

afterEach(() => {
  for (const page of pages.splice(0)) page.close()
  account.change('')
})
