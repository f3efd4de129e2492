import { type ImDevice, imDevice, ownDevice } from '@tests/imDevice'
import { openChat } from '@tests/openChat'
import { server } from '@tests/server'
import { when } from '@tests/when'
import { beforeEach, expect, it, vi } from 'vitest'
import { Http } from '@/api/Http'
import * as dialogs from '@/design/dialog/askToConfirm'
import { feedback } from '@/design/overlay/feedback'
import { localFiles } from '@/platform/files'
import { imEngine } from '@/platform/im_engine'
import { AT_ALL } from '@/platform/im_engine/codes'
import type { Message } from '@/platform/im_engine/records'
import { lifecycle } from '@/platform/lifecycle/lifecycle'
import { nav } from '@/platform/navigation'
import { preferences } from '@/platform/preferences/preferences'
import { messageMenu } from '../actions/messageMenu'
import type { ChatController } from '../ChatController'
import { revokedMessages } from '../messages/revokedMessages'

const HONG = { userID: '1002' }
const HIKING = { groupID: '1680000001' }

let hong: ImDevice

beforeEach(async () => {
  preferences.clear()
  const ming = await ownDevice()
  hong = await imDevice()
  await ming.enter('1001')
  await hong.enter('1002')
  Http.changeAuth(server.world.sessions.start('1001').token)
})

function type({ inputController }: ChatController, keys: string) {
  for (const key of keys) {
    if (key === '⌫') inputController.field.deleteBackward()
    else inputController.field.insert(key)
  }
}

const fieldOf = ({ inputController }: ChatController) => inputController.field.text
const person = (userID: string, nickname: string) => ({ userID, nickname })

/** Types "@" and answers the sheet that opens. */
async function choose(chat: ChatController, members?: ReturnType<typeof person>[]) {
  type(chat, '@')
  await when(() => nav.top?.kind === 'sheet')
  nav.back(members)
  await vi.waitFor(() => expect(nav.top).toBe(undefined))
  await Promise.resolve()
}

/** Sends the field and returns what 小红 receives. */
async function sendField(chat: ChatController) {
  const arrived = hong.next('newMessage')
  await chat.inputController.sendTextMsg()
  return arrived
}

it('sends what stands in the field, with its quote and its mentions', async () => {
  const chat = await openChat(HIKING)
  const [quoted] = chat.messageList.all

  type(chat, '  早 \n')
  expect(await sendField(chat)).toMatchObject({ contentType: 101, textElem: { content: '早' } })
  expect(fieldOf(chat)).toBe('')

  chat.quoteMsg = quoted!
  type(chat, '对')
  expect(await sendField(chat)).toMatchObject({
    contentType: 114,
    quoteElem: { text: '对', quoteMessage: { clientMsgID: quoted!.clientMsgID } },
  })
  expect(chat.quoteMsg).toBe(null)

  await choose(chat, [person('1002', '小红'), person('1003', '小刚')])
  expect(fieldOf(chat)).toBe('@小红 @小刚 ')
  // 小刚's mention is removed by replacing the text, without the delete key.
  chat.inputController.field.set('@小红 ')
  chat.quoteMsg = quoted!
  expect(await sendField(chat)).toMatchObject({
    contentType: 106,
    atTextElem: {
      text: '@小红',
      atUserList: ['1002'],
      atUsersInfo: [{ atUserID: '1002', groupNickname: '小红' }],
      isAtSelf: true,
      quoteMessage: { clientMsgID: quoted!.clientMsgID },
    },
  })

  type(chat, ' ')
  await chat.inputController.sendTextMsg()
  expect(fieldOf(chat)).toBe(' ')
})

it('sends a text from elsewhere without touching what is being written', async () => {
  const chat = await openChat(HIKING)
  const [quoted] = chat.messageList.all
  await choose(chat, [person('1003', '小刚')])
  chat.quoteMsg = quoted!
  const arrived = hong.next('newMessage')
  await chat.inputController.sendTextMsg('附言')
  expect(await arrived).toMatchObject({ contentType: 101, textElem: { content: '附言' } })
  expect([fieldOf(chat), chat.quoteMsg]).toEqual(['@小刚 ', quoted])
})

it('keeps the text that could not become a message', async () => {
  const chat = await openChat(HONG)
  type(chat, '还在')
  await imEngine.logout()
  await expect(chat.inputController.sendTextMsg()).rejects.toThrow()
  expect(fieldOf(chat)).toBe('还在')
})

it('keeps a text that is longer than the server takes, and says so', async () => {
  const chat = await openChat(HONG)
  const [quoted] = chat.messageList.all
  const longest = '长'.repeat(100_000 - JSON.stringify({ content: '' }).length)
  chat.inputController.field.set(longest)
  chat.quoteMsg = quoted!
  await chat.inputController.sendTextMsg()
  expect([fieldOf(chat), chat.quoteMsg]).toEqual([longest, quoted])
  expect(feedback.shown?.text).toBe('消息太长，请分成几条发送')

  chat.quoteMsg = null
  expect(await sendField(chat)).toMatchObject({ textElem: { content: longest } })
  expect(fieldOf(chat)).toBe('')
})

it('puts mentions where the "@" was typed, ten at most', async () => {
  const chat = await openChat(HIKING)
  type(chat, '来吗')
  chat.inputController.field.set('来吗', 0)
  await choose(chat, [person(AT_ALL, '所有人')])
  expect([fieldOf(chat), chat.inputController.field.cursor]).toEqual(['@所有人 来吗', 5])

  await choose(chat)
  expect(fieldOf(chat)).toBe('@所有人 来吗')

  const many = Array.from({ length: 10 }, (_, at) => person(`${at}`, `甲${at}`))
  await choose(chat, many)
  expect(fieldOf(chat)).toBe(
    `@所有人 ${many
      .slice(0, 9)
      .map((one) => `@${one.nickname} `)
      .join('')}来吗`,
  )
  expect(feedback.shown?.text).toBe('最多@10人，部分未添加')

  const single = await openChat(HONG)
  type(single, '@')
  expect(fieldOf(single)).toBe('@')
})

it.each([
  ['a mention with the blank behind it', '@小红 ⌫', ''],
  ['one of two', '@小红 @小红 ⌫', '@小红 '],
  ['nothing but a letter', '@小红 好的⌫', '@小红 好'],
  ['an emoji as a whole', '👨‍👩‍👧👍🏽⌫', '👨‍👩‍👧'],
])('deletes %s', async (_, keys, text) => {
  const chat = await openChat(HIKING)
  chat.inputController.atUserMap.set('1002', '小红')
  const [before = ''] = keys.split('⌫')
  chat.inputController.field.set(before)
  type(chat, '⌫')
  expect(fieldOf(chat)).toBe(text)
})

it('mentions the sender of a message once', async () => {
  const chat = await openChat(HIKING)
  const byHong = chat.messageList.all.find(({ sendID }) => sendID === '1002')!
  const mine = chat.messageList.all.find(({ sendID }) => sendID === '1001')!
  type(chat, '问')
  for (const message of [byHong, byHong, mine]) chat.inputController.onLongPressAvatar(message)
  expect(fieldOf(chat)).toBe('问@小红 ')
})

it('keeps a draft for the next time: after leaving, and when the page dies in the background', async () => {
  const first = await openChat(HONG)
  type(first, '周末')
  first.leave()
  const second = await openChat(HONG)
  expect(fieldOf(second)).toBe('周末')

  type(second, '去哪')
  lifecycle.isInFront = false
  lifecycle.isInFront = true
  const { conversationID } = second.conversationInfo
  await vi.waitFor(async () => {
    const [info] = await imEngine.getConversations([conversationID])
    expect(info?.draftText).toBe('周末去哪')
  })

  await second.inputController.sendTextMsg()
  await vi.waitFor(async () => {
    const [info] = await imEngine.getConversations([conversationID])
    expect(info?.draftText).toBe('')
  })
})

it('keeps no draft of a text that was sent while an older draft was still being stored', async () => {
  const first = await openChat(HONG)
  const { draft, field } = first.inputController
  type(first, '一')
  draft.save()
  const store = imEngine.setConversationDraft
  let release = () => {}
  const isReleased = new Promise<void>((resolve) => {
    release = resolve
  })
  const storing = vi.spyOn(imEngine, 'setConversationDraft')
  storing.mockImplementationOnce((given) => store(given).then(() => isReleased))
  field.set('')
  draft.save()
  type(first, '二')
  draft.save()
  await first.inputController.sendTextMsg()
  release()
  await storing.mock.results[0]!.value
  storing.mockRestore()
  first.leave()
  expect(fieldOf(await openChat(HONG))).toBe('')
})

it('keeps a draft that has yet to be stored from who uses the phone next', async () => {
  const chat = await openChat(HIKING)
  const storing = vi.spyOn(imEngine, 'setConversationDraft').mockReturnValue(new Promise(() => {}))
  type(chat, '秘密')
  chat.leave()
  storing.mockRestore()
  const gang = await ownDevice()
  await gang.enter('1003')
  expect(fieldOf(await openChat(HIKING))).toBe('')
})

it('leaves a draft alone that another tab has kept', async () => {
  const [untouched, other] = [await openChat(HONG), await openChat(HONG)]
  type(other, '写到一半')
  other.leave()
  untouched.leave()
  expect(fieldOf(await openChat(HONG))).toBe('写到一半')
})

it('takes back what was sent and never stored, with its mentions, but nothing that was stored or deleted', async () => {
  const first = await openChat(HIKING)
  const { length, all } = first.messageList
  first.inputController.textsOnTheirWay.add(all.find(({ textElem }) => textElem)!)
  await choose(first, [person('1002', '小红')])
  type(first, '来吗')
  const sending = vi.spyOn(imEngine, 'sendMessage').mockReturnValue(new Promise(() => {}))
  void first.inputController.sendTextMsg()
  await when(() => first.messageList.length > length)
  expect(fieldOf(first)).toBe('')
  void first.inputController.sendTextMsg('算了')
  await when(() => first.messageList.length > length + 1)
  vi.spyOn(dialogs, 'askToConfirm').mockResolvedValueOnce(true)
  const menu = messageMenu(first, first.messageList.all.at(-1)!)
  menu.find(({ text }) => text === '删除')!.onTap()
  await when(() => first.messageList.length === length + 1)
  sending.mockRestore()
  first.leave()

  const second = await openChat(HIKING)
  await when(() => fieldOf(second) !== '')
  expect(fieldOf(second)).toBe('@小红 来吗')
  expect(await sendField(second)).toMatchObject({ atTextElem: { atUserList: ['1002'] } })
  second.leave()

  const third = await openChat(HIKING)
  expect(await third.inputController.textsOnTheirWay.findLost()).toEqual([])
  expect(fieldOf(third)).toBe('')
})

it('tells the peer that somebody writes, and shows when the peer does', async () => {
  const chat = await openChat(HONG)
  const heard = hong.next('inputStateChanged')
  type(chat, '在')
  expect(await heard).toMatchObject({ userID: '1001' })

  await hong.tellTyping(chat.conversationInfo.conversationID)
  await when(() => chat.inputController.typingText === '对方正在输入...')
  await when(() => chat.inputController.typingText === '')
})

it('takes a revoked message back into the field', async () => {
  const chat = await openChat(HIKING)
  const [quoted] = chat.messageList.all
  const text = await imEngine.createTextMessage('早')
  const mention = await imEngine.createAtTextMessage({
    text: '@小红 走',
    atUserIDList: ['1002'],
    atUserInfoList: [{ atUserID: '1002', groupNickname: '小红' }],
  })
  const quote = await imEngine.createQuoteMessage({ quoteText: '嗯', quoteMessage: quoted! })
  await revokedMessages.put(text.clientMsgID, { contentType: 101, content: text.textElem! })
  await revokedMessages.put(mention.clientMsgID, { contentType: 106, content: mention.atTextElem! })
  await revokedMessages.put(quote.clientMsgID, { contentType: 114, content: quote })

  const noticeOf = ({ clientMsgID }: Message): Message => ({
    ...text,
    notificationElem: { detail: JSON.stringify({ clientMsgID }) },
  })
  for (const message of [text, mention, quote]) await chat.inputController.reEditMessage(noticeOf(message))
  expect(fieldOf(chat)).toBe('早@小红 走嗯')
  expect(await sendField(chat)).toMatchObject({
    atTextElem: { atUserList: ['1002'], quoteMessage: { clientMsgID: quoted!.clientMsgID } },
  })
})

it('sends what other pages and views ask it to, here and elsewhere', async () => {
  const chat = await openChat(HIKING)
  const received = hong.hear('newMessage')
  const before = chat.messageList.length
  const { inputController } = chat
  const soundPath = localFiles.pathOf(new File(['ah'], 'voice.wav'))

  await inputController.sendVoiceMsg(0, soundPath)
  expect(feedback.shown?.text).toBe('说话时间太短了')
  await inputController.sendVoiceMsg(2, soundPath)
  await inputController.sendForwardRemarkMsg('看看这个', HONG)
  expect(await inputController.sendForwardMsg(chat.messageList.all[0]!, HONG)).toBe(true)
  expect(await inputController.sendForwardMsg(chat.messageList.all[0]!, { userID: '1004' })).toBe(false)

  const { groupID } = HIKING
  await vi.waitFor(() =>
    expect(received).toMatchObject([
      { groupID, soundElem: { duration: 2 } },
      { groupID: '', textElem: { content: '看看这个' } },
      { groupID: '', textElem: chat.messageList.all[0]!.textElem },
    ]),
  )
  expect(chat.messageList.length).toBe(before + 1)
})
