import { type ImDevice, imDevice, imSwitches } from '@tests/imDevice'
import { openChat } from '@tests/openChat'
import { signInPhone } from '@tests/signInPhone'
import { when } from '@tests/when'
import { beforeEach, expect, it, vi } from 'vitest'
import { feedback } from '@/design/overlay/feedback'
import type { ChatController } from '../ChatController'

const [ming, hong, gang] = ['1001', '1002', '1003']
const HIKING = { groupID: '1680000001' }
let phone: ImDevice
let other: ImDevice

beforeEach(async () => {
  other = await imDevice()
})

async function enter(userID: string) {
  phone = await signInPhone(userID)
}
async function open() {
  const chat = await openChat(HIKING)
  await when(() => chat.groupController.ownerAndAdmin.length > 0)
  return chat
}
const shown = ({ pinned }: ChatController) => pinned.popup?.text
const pin = async (chat: ChatController, text: string) => {
  const message = await phone.createTextMessage(text)
  await chat.pinned.setGroupPinnedFromMessage(message)
}

/** Puts a text on top in the way other phones do it. */
async function send(device: ImDevice, fields: object) {
  const setAt = new Date().toLocaleDateString('sv')
  const data = JSON.stringify({ customType: 914, setAt, ...fields })
  return device.sendMessage({
    message: await device.createCustomMessage({ data, description: '群置顶消息' }),
    ...HIKING,
  })
}

it('shows once to the one who pins it and to those with the chat open, and again for a new one', async () => {
  await enter(ming)
  await other.enter(hong)
  const chat = await open()
  const received = other.next('newMessage')
  await pin(chat, ' 七点集合 ')
  expect(shown(chat)).toBe('七点集合')
  expect((await received).customElem?.data).toMatch(/"customType":914,"text":"七点集合".*"pinId":"\d{16}"/)

  chat.pinned.dismissPinnedPopup()
  chat.leave()
  const again = await open()
  await new Promise((resolve) => setTimeout(resolve, 50))
  expect(shown(again)).toBeUndefined()
  await send(other, { text: '七点集合', pinId: 7 })
  await vi.waitFor(() => expect(shown(again)).toBe('七点集合'))
})

it('waits for those who open the chat later that day, however much has been written since', async () => {
  await other.enter(hong)
  await send(other, { text: '七点集合' })
  for (let at = 0; at < 20; at++)
    await other.sendMessage({ message: await other.createTextMessage(`第${at}条`), ...HIKING })
  await enter(gang)
  const chat = await open()
  await vi.waitFor(() => expect(shown(chat)).toBe('七点集合'))
})

it('shows nothing that an ordinary member pins, and nothing of another day', async () => {
  await enter(ming)
  const chat = await open()
  await other.enter(gang)
  await expect(send(other, { text: '卖登山杖' })).rejects.toThrow()
  const yesterday = JSON.stringify({ customType: 914, text: '七点集合', setAt: '2026-01-01' })
  const message = await phone.createCustomMessage({ data: yesterday, description: '' })
  chat.pinned.receive({ ...message, sendID: hong, status: 2 })
  const today = message.customElem!.data.replace('2026-01-01', new Date().toLocaleDateString('sv'))
  const customElem = { ...message.customElem!, data: today }
  chat.pinned.receive({ ...message, customElem, sendID: gang, status: 2 })
  expect(shown(chat)).toBeUndefined()
})

it('says so when it could not be pinned, and shows no trace of it', async () => {
  await enter(ming)
  const chat = await open()
  const { length } = chat.messageList.all
  imSwitches.failSends(ming, '1403', 1)
  await pin(chat, '七点集合')
  expect(feedback.shown?.text).toBe('操作失败，请重试')
  expect([shown(chat), chat.messageList.all.length]).toEqual([undefined, length])
  const { conversationID } = chat.conversationInfo
  const { messageList } = await phone.getHistory({ conversationID, count: 1 })
  expect(messageList[0]?.contentType).not.toBe(110)
})
