import { when } from 'mobx'
import { beforeEach, expect, it } from 'vitest'
import { type ImDevice, imDevice, imSwitches, ownDevice } from '../../../../../tests/support/imDevice'
import { openChat } from '../../../../../tests/support/openChat'
import type { ChatLogic } from './ChatLogic'

let ming: ImDevice
let hong: ImDevice

beforeEach(async () => {
  ming = await ownDevice()
  hong = await imDevice()
  await ming.enter('1001')
  await hong.enter('1002')
})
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
