import { type ImDevice, imDevice, imSwitches, ownDevice } from '@tests/imDevice'
import { openChat } from '@tests/openChat'
import { when } from '@tests/when'
import { beforeEach, expect, it, vi } from 'vitest'
import { feedback } from '@/design/overlay/feedback'
import { language } from '@/design/strings/language'
import { revokedText } from '@/modules/im/messages/revokedText'
import { groupProfileOf } from '@/modules/im/records/groups/groupProfileOf'
import { ContentType } from '@/platform/im_engine/codes'
import { type Message, messageSchema } from '@/platform/im_engine/records'
import { nav } from '@/platform/navigation'
import { preferences } from '@/platform/preferences/preferences'
import type { ChatController } from '../ChatController'
import { forwardMessages } from './forwardMessages'
import { messageMenu } from './messageMenu'
import { revokeMessage } from './revoke'
import { openMessage, tapRedEnvelope, tapTransferGift, viewUserInfo } from './taps'

const [ming, hong, gang] = ['1001', '1002', '1003']
const hiking = '1680000001'
let phone: ImDevice

beforeEach(async () => {
  phone = await ownDevice()
})

const message = (contentType: number, fields: object = {}): Message =>
  messageSchema.parse({ contentType, sendID: gang, status: 2, ...fields })
const custom = (payload: object) => message(110, { customElem: { data: JSON.stringify(payload) } })
const offered = (chat: ChatController, of: Message) =>
  messageMenu(chat, of)
    .map(({ text }) => text)
    .join(' ')
const choose = (chat: ChatController, of: Message, entry: string) =>
  messageMenu(chat, of)
    .find(({ text }) => text === entry)!
    .onTap()
const text = { textElem: { content: '好' } }
const picture = { bigPicture: { url: '/object/a.png' } }

it.each([
  ['the owner', ming, [ming, hong, gang]],
  ['an administrator', hong, [hong, gang]],
  ['a member', gang, [gang]],
])('lets %s take back what the server allows', async (_, me, senders) => {
  await phone.enter(me)
  const chat = await openChat({ groupID: hiking })
  await when(() => chat.groupController.ownerAndAdmin.length > 0)
  const revocable = [ming, hong, gang].filter((sendID) =>
    offered(chat, message(101, { ...text, sendID })).startsWith('撤销'),
  )
  expect(revocable).toEqual(senders)
})

it.each([
  ['a text', message(101, text), '转发 删除 复制 引用 收藏 多选'],
  ['an own text', message(101, { ...text, sendID: ming }), '撤销 转发 删除 复制 引用 收藏 多选'],
  [
    'an own text on its way',
    message(101, { ...text, sendID: ming, status: 1 }),
    '撤销 转发 删除 复制 引用 收藏 多选',
  ],
  ['an own text that failed', message(101, { ...text, sendID: ming, status: 3 }), '删除 复制 引用 多选'],
  ['a mention', message(106, { atTextElem: { text: '@小明 来' } }), '转发 删除 引用 收藏 多选'],
  ['a picture', message(102, { pictureElem: picture }), '转发 删除 保存 引用 收藏 多选'],
  ['a video', message(104, { videoElem: { videoUrl: '/object/a.mp4' } }), '转发 删除 保存 引用 收藏 多选'],
  ['a file', message(105, { fileElem: { fileName: 'a.pdf' } }), '转发 删除 引用 收藏 多选'],
  ['a card', message(108, { cardElem: { userID: hong } }), '转发 删除 多选'],
  ['a gift', custom({ customType: 206 }), '转发 删除 多选'],
  ['an answer', message(114, { quoteElem: { text: '好' } }), '转发 删除 复制 引用 收藏 多选'],
  ['a sticker', message(115, { faceElem: { index: -1, data: '/a.png' } }), '添加 转发 删除 多选'],
  [
    'an announcement',
    message(1519, { notificationElem: { detail: '{"group": {"notification": "周六集合"}}' } }),
    '转发 删除 复制 多选',
  ],
])('offers for %s what fits it', async (_, message, entries) => {
  await phone.enter(ming)
  expect(offered(await openChat({ userID: gang }), message)).toBe(entries)
})

it('speaks the language that is in force when it opens', async () => {
  await phone.enter(ming)
  const chat = await openChat({ userID: gang })
  const speak = (code: 1 | 2) => {
    preferences.set('language', code)
    return language.follow()
  }
  await speak(2)
  expect(offered(chat, message(101, text))).toContain('Forward')
  await speak(1)
  expect(offered(chat, message(101, text))).toContain('转发')
})

it.each([
  ['the owner', ming, ['置顶 加精', '加精', '']],
  ['an administrator', hong, ['置顶 加精', '加精', '']],
  ['a member', gang, ['', '', '']],
])('lets %s choose what a group should read and keep', async (_, me, entries) => {
  await phone.enter(me)
  const chat = await openChat({ groupID: hiking })
  await when(() => chat.groupController.ownerAndAdmin.length > 0)
  const kinds = [message(101, text), message(102, { pictureElem: picture }), message(114)]
  const chosen = (of: Message) => offered(chat, of).match(/置顶|加精/g) ?? []
  expect(kinds.map((of) => chosen(of).join(' '))).toEqual(entries)
})

it('puts a notice in the place of a message that an administrator takes back; nobody quotes it or writes it anew', async () => {
  await phone.enter(gang)
  const manager = await imDevice()
  await manager.enter(hong)
  const { clientMsgID } = await phone.sendMessage({
    message: await phone.createTextMessage('卖登山杖'),
    groupID: hiking,
  })
  const chat = await openChat({ groupID: hiking })
  chat.quoteMsg = chat.messageList.get(clientMsgID)!
  await manager.revokeMessage({ conversationID: `gr_${hiking}`, clientMsgID })
  await when(() => chat.messageList.all.at(-1)!.contentType === ContentType.revoked)
  const notice = chat.messageList.get(clientMsgID)!
  const info = JSON.parse(notice.notificationElem!.detail)
  expect([gang, hong].map((reader) => revokedText(info, reader))).toEqual([
    '小红 撤回了 小刚 的消息',
    '小红 撤回了 小刚 的消息',
  ])
  expect(chat.quoteMsg).toBeNull()
  await chat.inputController.reEditMessage(notice)
  expect(chat.inputController.field.text).toBe('')
})

it('runs what was chosen for a message on its way once it has arrived', async () => {
  await phone.enter(ming)
  const chat = await openChat({ userID: hong })
  imSwitches.holdSends(ming, true)
  const sending = chat.inputController.sendTextMsg('在路上')
  await when(() => chat.messageList.all.at(-1)!.textElem?.content === '在路上')
  choose(chat, chat.messageList.all.at(-1)!, '撤销')
  imSwitches.holdSends(ming, false)
  await sending
  await when(() => chat.messageList.all.at(-1)!.contentType === ContentType.revoked)
})

it('brings a text that was taken back into the composer again, with its quote', async () => {
  await phone.enter(ming)
  const chat = await openChat({ userID: hong })
  const quoted = chat.messageList.all.findLast(({ contentType }) => contentType === ContentType.text)!
  choose(chat, quoted, '引用')
  chat.inputController.field.set('好啊')
  await chat.inputController.sendTextMsg()
  const sent = chat.messageList.all.at(-1)!
  expect([sent.contentType, chat.quoteMsg]).toEqual([ContentType.quote, null])

  await revokeMessage(chat, sent)
  await chat.inputController.reEditMessage(chat.messageList.get(sent.clientMsgID)!)
  expect(chat.inputController.field.text).toBe('好啊')
  expect(chat.quoteMsg?.clientMsgID).toBe(quoted.clientMsgID)
})

it.each([
  [
    'a place',
    message(109, { locationElem: { latitude: 30.2, longitude: 120.1, description: '灵隐寺' } }),
    ['/map_view', { latitude: 30.2, longitude: 120.1, address: '灵隐寺' }],
  ],
  ['a place without coordinates', message(109, { locationElem: {} }), undefined],
  [
    'a meeting',
    custom({ customType: 205, data: { meetingId: '7' } }),
    ['/meeting/detail', { meetingId: '7', isInvited: true }],
  ],
  [
    'a meeting that was planned',
    custom({ customType: 205, data: { id: '7', password: '0412' } }),
    ['/meeting/detail', { meetingId: '7', isInvited: true }],
  ],
  [
    'a meeting to which nobody has invited the user',
    custom({ customType: 905, data: { meetingId: '7' } }),
    ['/meeting/detail', { meetingId: '7', isInvited: false }],
  ],
  ['a meeting without its record', custom({ customType: 905 }), undefined],
  ['a meeting under no id', custom({ customType: 205, data: { meetingId: 7 } }), undefined],
  ['a call', custom({ customType: 901, data: {} }), undefined],
])('opens %s', async (_, message, page) => {
  const to = vi.spyOn(nav, 'to').mockResolvedValue(undefined)
  await phone.enter(ming)
  openMessage(await openChat({ userID: gang }), message)
  expect(to.mock.lastCall).toEqual(page)
  to.mockRestore()
})

it('says what a gift or a red envelope lacks', () => {
  tapTransferGift(custom({ customType: 206 }))
  expect(feedback.shown?.text).toBe('缺少关键参数:id')
  tapRedEnvelope(custom({ customType: 207, shareCode: '' }))
  expect(feedback.shown?.text).toBe('缺少关键参数:shareCode')
})

it.each([
  ['the owner', ming, 1],
  ['a member', gang, 0],
])('opens people to %s of a group whose members may not look at each other', async (_, me, opened) => {
  const to = vi.spyOn(nav, 'to').mockResolvedValue(undefined)
  await phone.enter(me)
  const chat = await openChat({ groupID: hiking })
  await when(() => chat.groupController.ownerAndAdmin.length > 0)
  groupProfileOf(hiking).groupInfo = { ...chat.groupController.groupInfo!, lookMemberInfo: 1 }
  viewUserInfo(chat, { userID: hong, nickname: '小红', faceURL: '' })
  expect(to).toHaveBeenCalledTimes(opened)
  to.mockRestore()
})

it('says when a forwarded message has reached only some', async () => {
  await phone.enter(ming)
  const chat = await openChat({ userID: hong })
  const said = chat.messageList.all.findLast(({ contentType }) => contentType === ContentType.text)!
  const checkedList = [{ userID: gang }, { userID: '1004' }]
  const to = vi.spyOn(nav, 'to').mockResolvedValue({ checkedList } as never)
  feedback.isVisible = false
  await forwardMessages(chat, [said])
  await when(() => feedback.isVisible)
  expect(feedback.shown?.text).toBe('发送失败')
  to.mockRestore()
})
