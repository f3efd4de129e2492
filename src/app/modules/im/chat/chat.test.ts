import { when } from 'mobx'
import { afterEach, beforeEach, expect, it } from 'vitest'
import { imEngine } from '@/platform/im_engine'
import type { Message } from '@/platform/im_engine/records'
import { Scope } from '@/platform/registry'
import { type ImDevice, imDevice, imSwitches, ownDevice } from '../../../../../tests/support/imDevice'
import { ChatLogic } from './ChatLogic'

let ming: ImDevice
let hong: ImDevice
const pages: Scope[] = []

beforeEach(async () => {
  ming = await ownDevice()
  hong = await imDevice()
  await ming.enter('1001')
  await hong.enter('1002')
})
afterEach(() => {
  for (const page of pages.splice(0)) page.close()
})

async function openChat(with_: { userID?: string; groupID?: string }, searchMessage?: Message) {
  const info = await imEngine.getOneConversation({
    sourceID: with_.groupID ?? with_.userID!,
    sessionType: with_.groupID ? 3 : 1,
  })
  const page = new Scope('chat')
  pages.push(page)
  page.lazyPut(ChatLogic, () => new ChatLogic(info, searchMessage))
  const chat = page.find(ChatLogic)
  page.ready()
  await when(() => !chat.messageLogic.isFirstLoad)
  return chat
}

const texts = (chat: ChatLogic) => chat.messageList.all.map(({ textElem }) => textElem?.content)

it('shows a sent message at once, and what became of it', async () => {
  const chat = await openChat({ userID: '1002' })
  imSwitches.holdSends('1001', true)
  const sent = chat.inputLogic.sendTextMsg('在吗')
  await when(() => texts(chat).at(-1) === '在吗')
  expect(chat.messageList.all.at(-1)).toMatchObject({ status: 1, recvID: '1002', sessionType: 1 })
  imSwitches.holdSends('1001', false)
  await sent
  expect(chat.messageList.all.at(-1)).toMatchObject({ status: 2 })
})
