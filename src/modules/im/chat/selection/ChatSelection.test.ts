/*
 * Runs a chat's selection with two test devices in one group: one selects and forwards, the other
 * hears what arrives. `beforeEach` enters both, sets up the routes and opens the chat, and
 * `forward` answers in place of the page on which a receiver is chosen.
 */
import { type ImDevice, imDevice, ownDevice } from '@tests/imDevice'
import { openChat } from '@tests/openChat'
import { beforeEach, expect, it, vi } from 'vitest'
import type { ForwardChoice } from '@/core/messaging/ForwardChoice'
import { feedback } from '@/design/overlay/feedback'
import { imEngine } from '@/platform/im_engine'
import type { Message } from '@/platform/im_engine/records'
import { nav, route } from '@/platform/navigation'
import type { ChatController } from '../ChatController'

const HIKING = { groupID: '1680000001' }
let hong: ImDevice
let chat: ChatController

beforeEach(async () => {
  const ming = await ownDevice()
  hong = await imDevice()
  await ming.enter('1001')
  await hong.enter('1002')
  const page = route(async () => ({}))
  nav.configure({ routes: { '/': page, '/chat/forward_select': page }, home: '/' })
  nav.restore([{ name: '/' }])
  chat = await openChat(HIKING)
})

async function forward(choice?: ForwardChoice) {
  // The promise is awaited only after `nav.back`, because it waits for the answer given there.
  // Without a `choice`, the user has left the page without choosing.
  const isDone = chat.selection.forward()
  nav.back(choice)
  await isDone
}

it('forwards the chosen messages in their order, after the words that go with them', async () => {
  const { selection, messageList } = chat
  const [first, second] = messageList.all.slice(-2) as [Message, Message]
  // The later message is selected first, so the expected order can only come from the message
  // list, not from the taps.
  selection.enter(second)
  selection.toggle(first)
  // Neither leaving the page nor a choice that is refused for two messages may end the selection.
  await forward()
  await forward({ checkedList: [], weChatShare: true })
  expect(feedback.shown?.text).toBe('转发到微信只支持一条消息转发')
  expect(selection.messages).toEqual([first, second])

  const received = hong.hear('newMessage')
  await forward({ checkedList: [{ userID: '1002' }], customEx: '你看' })
  expect([selection.isOn, selection.messages]).toEqual([false, []])
  await vi.waitFor(() => expect(feedback.shown?.text).toBe('转发成功'))
  expect(received).toMatchObject([
    { textElem: { content: '你看' } },
    { quoteElem: { text: first.quoteElem?.text } },
    { atTextElem: { text: second.atTextElem?.text } },
  ])
})

it('takes neither hints nor what has been made for one receiver, and 100 messages at most', async () => {
  const { selection, messageList } = chat
  await chat.sendMessage(await imEngine.createCustomMessage({ data: '{"customType":206}', description: '' }))
  const gift = messageList.all.at(-1)!
  // `enter` turns the selection on even if the message can't be selected, so the mode is on with
  // nothing in it.
  selection.enter(gift)
  expect([selection.isOn, selection.messages]).toEqual([true, []])

  const text = await imEngine.createTextMessage('好')
  // This runs 101 times: the messages 0 to 99 fill the selection, and number 100 brings the toast.
  // Each copy needs its own `clientMsgID`, since toggling a known one would deselect it.
  for (let at = 0; at <= 100; at++) {
    const message = { ...text, clientMsgID: String(at), status: 2 as const, sendTime: gift.sendTime + at + 1 }
    // The limit counts `messages`, which is filtered from this list, so ids that are missing here
    // would not count.
    messageList.add(message)
    selection.toggle(message)
  }
  expect(selection.messages).toHaveLength(100)
  expect(feedback.shown?.text).toBe('最多只能选择100条消息')
})
