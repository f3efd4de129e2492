/*
 * Checks the chat settings against a signed-in phone and a test server: deleting the messages, and
 * which of a person's names is used where. The chat page is opened first and the settings over it,
 * as a user would do, so effects on the open chat can be seen too.
 */
import { openChat } from '@tests/openChat'
import { openPage } from '@tests/openPage'
import { server } from '@tests/server'
import { signInPhone } from '@tests/signInPhone'
import { expect, it, vi } from 'vitest'
import * as dialogs from '@/design/dialog/askToConfirm'
import { feedback } from '@/design/overlay/feedback'
import { imEngine } from '@/platform/im_engine'
import { nav } from '@/platform/navigation'
import { ChatSetupController } from './ChatSetupController'

const [ming, hong, yue] = ['1001', '1002', '1012']

async function openSetup(userID: string) {
  await signInPhone(ming)
  const chat = await openChat({ userID })
  const setup = await openPage(ChatSetupController, '/chat_setup', {
    conversationInfo: chat.conversationInfo,
  })
  return { chat, setup }
}

it('empties the chat after a question, also where it stands open', async () => {
  const { chat, setup } = await openSetup(hong)
  // A quoted message is set so that the test can see it vanish together with the messages.
  chat.quoteMsg = chat.messageList.all.at(-1)!
  // The first question is declined and must leave the messages alone; the second is accepted.
  const ask = vi.spyOn(dialogs, 'askToConfirm').mockResolvedValueOnce(false).mockResolvedValueOnce(true)
  await setup.clearChatMessages()
  expect(chat.messageList.length).toBeGreaterThan(0)
  await setup.clearChatMessages()
  ask.mockRestore()
  expect([chat.messageList.length, chat.quoteMsg, feedback.shown?.text]).toEqual([0, null, '已删除聊天记录'])
})

it('shows the user’s own name for the other person, and the name that all know in a new group', async () => {
  server.world.im.friends.befriend(yue, ming)
  const { setup } = await openSetup(yue)
  const { nickName } = server.world.accounts.get(yue)!
  // Without its conversation, the remark can reach the page only through the controller's own
  // listener for `friendInfoChanged`.
  await imEngine.deleteConversation(setup.conversationInfo.conversationID)
  await imEngine.setFriendRemark({ userID: yue, remark: '老师' })
  await vi.waitFor(() => expect(setup.conversationInfo.showName).toBe('老师'))

  // Not awaited, because it goes on only after somebody has been chosen. `nav.back` below returns
  // that choice.
  void setup.createGroup()
  await vi.waitFor(() => expect(nav.top!.name).toBe('/select_contacts'))
  nav.back([{ userID: hong, nickname: '小红', faceURL: '', remark: '' }])
  await vi.waitFor(() => expect(nav.top!.name).toBe('/create_group'))
  // The group gets the account's own nickname, although the settings page shows the remark 老师 for
  // the same person.
  expect(nav.top!.args).toMatchObject({
    checkedList: [{ userID: hong }],
    defaultCheckedList: [{ userID: yue, nickname: nickName }, { userID: ming }],
  })
})
