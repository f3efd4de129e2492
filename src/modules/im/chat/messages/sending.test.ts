import { type ImDevice, imDevice, imSwitches, ownDevice } from '@tests/imDevice'
import { openChat } from '@tests/openChat'
import { server } from '@tests/server'
import { when } from '@tests/when'
import { beforeEach, expect, it, onTestFinished, vi } from 'vitest'
import { CustomType } from '@/core/messaging/CustomType'
import { parseCustomMessage } from '@/core/messaging/parseCustomMessage'
import { localFiles } from '@/platform/files'
import { imEngine } from '@/platform/im_engine'
import type { ChatController } from '../ChatController'

const HONG = { userID: '1002' }
const HIKING = { groupID: '1680000001' }

let hong: ImDevice

beforeEach(async () => {
  const ming = await ownDevice()
  hong = await imDevice()
  await ming.enter('1001')
  await hong.enter('1002')
})

const send = async (chat: ChatController, text: string) =>
  chat.sendMessage(await imEngine.createTextMessage(text))
const last = ({ messageList }: ChatController) => messageList.all.at(-1)

it('shows a message before it is sent but not before it is kept, and what became of it', async () => {
  const chat = await openChat(HONG)
  const { conversationID } = chat.conversationInfo
  const { length } = chat.messageList
  imSwitches.holdSends('1001', true)
  const sending = send(chat, '在吗')
  await when(() => chat.messageList.length > length)
  expect(last(chat)).toMatchObject({ status: 1, recvID: '1002', sessionType: 1 })
  const [kept] = await imEngine.getConversations([conversationID])
  expect(kept?.latestMsg).toMatchObject({ status: 1, textElem: { content: '在吗' } })
  imSwitches.holdSends('1001', false)
  expect(await sending).toBe(true)
  expect(last(chat)).toMatchObject({ status: 2, textElem: { content: '在吗' } })
})

const groups = () => server.world.im.groups
it.each([
  ['the peer refuses', HONG, () => hong.addBlacklist('1001'), CustomType.refusedByPeer],
  ['the peer is no friend', HONG, () => hong.deleteFriend('1001'), CustomType.notFriends],
  [
    'the user was removed',
    HIKING,
    () => {
      groups().transfer('1001', { ...HIKING, userID: '1002' })
      groups().kick('1002', { ...HIKING, userIDList: ['1001'] })
    },
    CustomType.removedFromGroup,
  ],
  [
    'the group was dismissed',
    HIKING,
    () => groups().dismiss('1001', HIKING.groupID),
    CustomType.groupDismissed,
  ],
])('tells in the chat that %s', async (_, partner, turnAway, hint) => {
  const chat = await openChat(partner)
  await turnAway()
  expect(await send(chat, '在吗')).toBe(false)
  const end = chat.messageList.all.slice(-4)
  expect(end.find(({ textElem }) => textElem?.content === '在吗')).toMatchObject({ status: 3 })
  expect(parseCustomMessage(end.at(-1)!)?.customType).toBe(hint)
  chat.leave()
  const again = (await openChat(partner)).messageList.all.slice(-4)
  expect(again.map(({ clientMsgID }) => clientMsgID)).toEqual(end.map(({ clientMsgID }) => clientMsgID))
})

it('holds a sent picture in memory until its chat has closed and the browser has it from the server', async () => {
  const path = localFiles.pathOf(new File(['picture'], 'a.jpg', { type: 'image/jpeg' }))
  const chat = await openChat(HONG)
  await chat.sendMessage(await imEngine.createPictureMessage(path))
  const loading: { onload?(): void }[] = []
  vi.stubGlobal('Image', function (this: object) {
    loading.push(this)
  })
  onTestFinished(() => void vi.unstubAllGlobals())
  chat.leave()
  const again = await openChat(HONG)
  expect(last(again)?.pictureElem?.sourcePath).toBe(path)
  again.leave()
  expect(await localFiles.at(path)).toBeInstanceOf(File)
  loading.at(-1)!.onload!()
  expect(await localFiles.at(path)).toBeUndefined()
  expect(last(await openChat(HONG))?.pictureElem?.sourcePath).toBe('')
})

it('sends a failed message again when asked', async () => {
  const chat = await openChat(HONG)
  await hong.addBlacklist('1001')
  await send(chat, '在吗')
  const failed = chat.messageList.all.at(-2)!
  await hong.removeBlacklist('1001')
  const arrival = hong.next('newMessage')
  await Promise.all([chat.sending.resend(failed), chat.sending.resend(failed)])
  expect(await arrival).toMatchObject({ clientMsgID: failed.clientMsgID })
  expect(last(chat)).toMatchObject({ clientMsgID: failed.clientMsgID, status: 2 })
})

it('sends to others without showing it here', async () => {
  const chat = await openChat(HIKING)
  const { length } = chat.messageList
  const arrival = hong.next('newMessage')
  await chat.sendMessage(await imEngine.createTextMessage('只给你'), HONG)
  expect(await arrival).toMatchObject({ textElem: { content: '只给你' }, groupID: '' })
  expect(chat.messageList.length).toBe(length)
})

it('forwards what is still on its way, also when its chat closes meanwhile', async () => {
  const first = await openChat(HONG)
  const { length } = first.messageList
  imSwitches.holdSends('1001', true)
  const sending = send(first, '转给小刚')
  await when(() => first.messageList.length > length)
  first.leave()
  const second = await openChat(HONG)
  const forwarding = second.inputController.sendForwardMsg(last(second)!, { userID: '1003' })
  second.leave()
  imSwitches.holdSends('1001', false)
  expect(await Promise.all([sending, forwarding])).toEqual([true, true])
})
