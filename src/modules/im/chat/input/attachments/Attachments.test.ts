import '@tests/application'
import { type ImDevice, imDevice, ownDevice } from '@tests/imDevice'
import { openChat } from '@tests/openChat'
import { signIn } from '@tests/signIn'
import { when } from '@tests/when'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import type { ChatController } from '@/modules/im/chat/ChatController'
import { imEngine } from '@/platform/im_engine'
import type { Message } from '@/platform/im_engine/records'
import { nav } from '@/platform/navigation'
import { sendMedia } from './sendMedia'

let hong: ImDevice
let received: Message[]

beforeEach(async () => {
  const ming = await ownDevice()
  hong = await imDevice()
  await ming.enter('1001')
  await hong.enter('1002')
  received = hong.hear('newMessage')
})
afterEach(() => vi.unstubAllGlobals())

const photo = (name: string) => new File([name], `${name}.jpg`, { type: 'image/jpeg' })
const sizes = (messages: Message[]) => messages.map(({ pictureElem }) => pictureElem?.sourcePicture.size)
const lastOf = (chat: ChatController, count: number) => chat.messageList.all.slice(-count)

it('shows all pictures of a pick at once, sends them on after the chat is left, and sends none that was deleted', async () => {
  // Until this is released, pictures can't be made smaller.
  let release = () => {}
  const held = new Promise<never>((_, reject) => {
    release = () => reject(new Error('No pictures in Node'))
  })
  held.catch(() => {})
  vi.stubGlobal('createImageBitmap', () => held)

  const first = await openChat({ userID: '1002' })
  const sending = sendMedia(first, ['a', 'bb', 'ccc'].map(photo))
  await when(() => first.messageList.all.at(-1)?.pictureElem?.sourcePicture.size === 3)
  expect(sizes(lastOf(first, 3))).toEqual([1, 2, 3])
  expect(received).toEqual([])
  first.leave()

  const second = await openChat({ userID: '1002' })
  await vi.waitFor(() => expect(sizes(lastOf(second, 3))).toEqual([1, 2, 3]))
  const { clientMsgID } = lastOf(second, 2)[0]!
  const words = second.inputController.sendTextMsg('第二张删了')
  second.messageList.remove(clientMsgID)
  await imEngine.deleteMessage(clientMsgID)
  release()
  await Promise.all([sending, words])
  await vi.waitFor(() => expect(received).toHaveLength(3))
  expect(sizes(received)).toEqual([1, 3, undefined])
  await when(() => lastOf(second, 3).every(({ status }) => status === 2))
  expect(sizes(lastOf(second, 3))).toEqual([1, 3, undefined])
})

it('sends a contact card after the words that go with it', async () => {
  await signIn()
  const chat = await openChat({ userID: '1002' })
  const sending = chat.inputController.attachments.onTapUserCard()
  nav.back({ checkedList: [{ userID: '1003' }], customEx: ' 找他 ' })
  await sending
  await vi.waitFor(() =>
    expect(received).toMatchObject([
      { textElem: { content: '找他' } },
      { cardElem: { userID: '1003', nickname: '小刚' } },
    ]),
  )
})

it('plans a meeting with a friend under their own name, not under the user’s remark', async () => {
  await signIn()
  await imEngine.setFriendRemark({ userID: '1002', remark: '红姐' })
  const chat = await openChat({ userID: '1002' })
  void chat.inputController.attachments.onTapMeeting()
  await vi.waitFor(() =>
    expect(nav.top?.args).toMatchObject({ targetName: '小红', participant: { nickname: '小红' } }),
  )
})
