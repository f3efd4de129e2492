import { type ImDevice, imDevice, imSwitches, wakePhones } from '@tests/imDevice'
import { server } from '@tests/server'
import { afterEach, expect, it, vi } from 'vitest'
import { Gate } from '../../../server/im/Gate'
import { localFiles } from '../files'
import { pathsOf, withPaths } from './media/pathsOfMessage'
import type { Message } from './records'

const withHong = 'si_1001_1002'
const toHong = { userID: '1002' }

afterEach(() => vi.useRealTimers())

async function two(): Promise<[ImDevice, ImDevice]> {
  const [ming, hong] = [await imDevice(), await imDevice()]
  await ming.enter('1001')
  await hong.enter('1002')
  return [ming, hong]
}
const newest = async (device: ImDevice, count = 1) =>
  (await device.getHistory({ conversationID: withHong, count })).messageList

it('keeps a refused message as failed, and sends it once when it is sent again', async () => {
  const [ming, hong] = await two()
  imSwitches.failSends('1001', '1302', 1)
  // A chat that was opened anew since hears of it too.
  const told = ming.next('missedMessage')
  const message = await ming.createTextMessage('再试一次')
  await expect(ming.sendMessage({ message, ...toHong })).rejects.toMatchObject({ code: '1302' })
  expect(await newest(ming)).toEqual([await told])
  expect(await told).toMatchObject({ status: 3, clientMsgID: message.clientMsgID })

  const sent = await ming.sendMessage({ message: (await newest(ming))[0]!, ...toHong })
  expect(sent).toMatchObject({ status: 2, clientMsgID: message.clientMsgID })
  await ming.sendMessage({ message, ...toHong })
  expect(await newest(ming, 2)).toEqual([expect.not.objectContaining({ seq: sent.seq }), sent])
  await vi.waitFor(async () => expect(await newest(hong)).toEqual([sent]))
})

it('repeats a message whose answer was lost, and the other phone gets it once', async () => {
  const [ming, hong] = await two()
  const arrivals = hong.hear('newMessage')
  imSwitches.loseAnswers('1001', 1)
  const isDown = ming.next('connecting')
  const sending = ming.sendMessage({ message: await ming.createTextMessage('收到吗'), ...toHong })
  await isDown
  await ming.goOnline()
  expect(arrivals).toEqual([await sending])
})

it('calls no message failed that is sent as soon as the link is back', async () => {
  const [ming] = await two()
  const told = ming.hear('missedMessage')
  await ming.goOffline()
  const message = await ming.createTextMessage('等等我')
  let sending: Promise<Message> | undefined
  await new Promise((onStored) => {
    sending = ming.sendMessage({ message, ...toHong, onStored })
  })
  await ming.goOnline()
  expect(await sending).toMatchObject({ status: 2 })
  expect(told.filter(({ status }) => status !== 2)).toEqual([])
})

it.each([
  ['sends on what the former page was still sending', 0, 2],
  ['leaves to the user what has waited for too long', 30_000, 3],
])('%s', async (_, passing, status) => {
  const ming = await imDevice('loaded anew')
  await ming.enter('1001')
  await ming.goOffline()
  const message = await ming.createTextMessage('隧道里没信号')
  await new Promise((onStored) => {
    ming.sendMessage({ message, ...toHong, onStored }).catch(() => {})
  })
  await ming.logout()
  vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + passing })
  const again = await imDevice('loaded anew')
  const told = again.next('missedMessage')
  imSwitches.link('1001', true)
  await again.enter('1001')
  expect(await told).toMatchObject({ clientMsgID: message.clientMsgID, status })
  expect(await newest(again)).toEqual([await told])
})

it('keeps a message deleted that the server has got, also when the page is loaded anew before it hears', async () => {
  const [ming, hong] = [await imDevice('deletes'), await imDevice()]
  await ming.enter('1001')
  await hong.enter('1002')
  const before = await newest(ming)
  const arrival = hong.next('newMessage')
  imSwitches.loseAnswers('1001', 1)
  const isDown = ming.next('connecting')
  const message = await ming.createTextMessage('发错了')
  ming.sendMessage({ message, ...toHong }).catch(() => {})
  await Promise.all([arrival, isDown])
  await ming.deleteMessage(message.clientMsgID)
  await ming.logout()
  const again = await imDevice('deletes')
  await again.enter('1001')
  expect(await newest(again)).toEqual(before)
})

it('gives up after 30 s without an answer, and corrects itself when the server has the message', async () => {
  const [ming] = await two()
  imSwitches.holdSends('1001', true)
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  const stored = ming.next('conversationChanged')
  const sending = ming.sendMessage({ message: await ming.createTextMessage('慢'), ...toHong })
  const failed = expect(sending).rejects.toMatchObject({ code: '10000' })
  await stored
  await vi.advanceTimersByTimeAsync(30_000)
  await failed
  vi.useRealTimers()
  expect(await newest(ming)).toMatchObject([{ status: 3 }])

  const corrected = ming.next('missedMessage')
  imSwitches.holdSends('1001', false)
  expect(await corrected).toMatchObject({ status: 2, textElem: { content: '慢' } })
  expect(await newest(ming)).toEqual([await corrected])
})

const pathOf = (bytes: string, name: string, type: string) =>
  localFiles.pathOf(new File([bytes], name, { type }))

it('uploads a picture first; what was said after it comes after it, but a file lets others pass', async () => {
  const [ming, hong] = await two()
  const arrivals = hong.hear('newMessage')
  const path = pathOf('picture', 'a.png', 'image/png')
  const filePath = pathOf('file', 'plan.pdf', 'application/pdf')
  const sends = [
    ming.sendMessage({
      message: await ming.createFileMessage({ filePath, fileName: '计划.pdf' }),
      ...toHong,
    }),
    ming.sendMessage({ message: await ming.createPictureMessage(path), ...toHong }),
    ming.sendMessage({ message: await ming.createTextMessage('好看吗'), ...toHong }),
  ]
  const [file, picture] = (await Promise.all(sends)) as [Message, Message, Message]
  await vi.waitFor(() => expect(arrivals).toHaveLength(3))
  const order = arrivals.map(({ contentType }) => contentType)
  expect(order.indexOf(102)).toBeLessThan(order.indexOf(101))

  expect(picture.pictureElem).toMatchObject({ sourcePath: path, sourcePicture: { size: 7 } })
  expect(file.fileElem?.sourceUrl).toMatch(/\/object\/[-\w]+\.pdf$/)
  const received = arrivals.find(({ contentType }) => contentType === 102)!.pictureElem!
  expect(received.sourcePath).toBe('')
  expect(await (await fetch(received.snapshotPicture.url)).text()).toBe('picture')
})

it('keeps the place of a forwarded file, which lies on the server already', async () => {
  const [ming, hong] = await two()
  const filePath = pathOf('file', 'plan.pdf', 'application/pdf')
  const file = await ming.createFileMessage({ filePath, fileName: '计划.pdf' })
  const sent = await ming.sendMessage({ message: file, ...toHong })
  const arrivals = hong.hear('newMessage')
  const messages = [await ming.createForwardMessage(sent), await ming.createTextMessage('看看')]
  await Promise.all(messages.map((message) => ming.sendMessage({ message, ...toHong })))
  await vi.waitFor(() => expect(arrivals.map(({ contentType }) => contentType)).toEqual([105, 101]))
})

const picture = () => pathOf('picture', 'a.png', 'image/png')
const media: [string, (phone: ImDevice) => Promise<Message>, (sent: Message) => (string | undefined)[]][] = [
  [
    'picture',
    (phone) => phone.createPictureMessage(picture()),
    ({ pictureElem }) => [pictureElem?.sourcePicture.url],
  ],
  [
    'voice',
    (phone) => phone.createVoiceMessage({ soundPath: pathOf('voice', 'a.ogg', 'audio/ogg'), duration: 2 }),
    ({ soundElem }) => [soundElem?.sourceUrl],
  ],
  [
    'film',
    (phone) =>
      phone.createVideoMessage({
        videoPath: pathOf('film', 'a.mp4', 'video/mp4'),
        videoType: 'mp4',
        duration: 8,
        snapshotPath: picture(),
      }),
    ({ videoElem }) => [videoElem?.videoUrl, videoElem?.snapshotUrl],
  ],
  [
    'file',
    (phone) =>
      phone.createFileMessage({
        filePath: pathOf('file', 'a.pdf', 'application/pdf'),
        fileName: '计划.pdf',
      }),
    ({ fileElem }) => [fileElem?.sourceUrl],
  ],
]

it.each(media)('keeps the bytes of an unsent %s over a restart, whoever sends it again', async (...kind) => {
  const [name, create, addressesIn] = kind
  const ming = await imDevice(`kept ${name}`)
  await ming.enter('1001')
  await ming.goOffline()
  const stored = new Promise<Message>((onStored) => {
    create(ming).then((message) => ming.sendMessage({ message, ...toHong, onStored }).catch(() => {}))
  })
  const { clientMsgID } = await stored
  await ming.logout()

  // The chat that hears of it has never read its history.
  const restarted = await imDevice(`kept ${name}`)
  const told = restarted.next('missedMessage')
  imSwitches.link('1001', true)
  await restarted.enter('1001')
  const failed = await told
  expect(failed).toMatchObject({ clientMsgID, status: 3 })
  const [path] = Object.values(pathsOf(failed))
  expect(await (await fetch(path!)).text()).toBe(name)

  const sent = await restarted.sendMessage({ message: withPaths(failed, {}), ...toHong })
  const bytes = addressesIn(sent).map(async (url) => (await fetch(url!)).text())
  expect(await Promise.all(bytes)).toEqual(name === 'film' ? ['film', 'picture'] : [name])
})

it('keeps an unsent picture when its chat is emptied and when everything is installed anew', async () => {
  const [ming, hong] = await two()
  const arrivals = hong.hear('newMessage')
  imSwitches.holdSends('1001', true)
  const message = await ming.createPictureMessage(picture())
  const sending = new Promise<Message>((onStored) => {
    ming.sendMessage({ message, ...toHong, onStored }).catch(() => {})
  })
  await sending
  const cleared = ming.hear('historyCleared')
  await ming.clearConversation(withHong)
  expect(cleared).toMatchObject([{ conversationID: withHong }])
  expect(await newest(ming, 9)).toMatchObject([{ clientMsgID: message.clientMsgID, status: 1 }])

  const installed = ming.next('syncFinish', ({ reInstall }) => reInstall)
  imSwitches.reinstall('1001')
  wakePhones()
  await installed
  expect(await newest(ming)).toMatchObject([{ clientMsgID: message.clientMsgID, status: 1 }])
  imSwitches.holdSends('1001', false)
  await vi.waitFor(() => expect(arrivals).toMatchObject([{ clientMsgID: message.clientMsgID }]))
  await vi.waitFor(async () => expect(await newest(ming)).toMatchObject([{ status: 2 }]))
})

it('keeps what its user is still writing when everything is installed anew', async () => {
  const [ming] = await two()
  await ming.setConversationDraft({ conversationID: withHong, draftText: '周六' })
  const [before] = await ming.getConversations([withHong])
  const installed = ming.next('syncFinish', ({ reInstall }) => reInstall)
  imSwitches.reinstall('1001')
  wakePhones()
  await installed
  expect(await ming.getConversations([withHong])).toEqual([before])
  expect(before).toMatchObject({ draftText: '周六' })
})

it('names what was meant for somebody whom the new log doesn’t know, and drops what nobody can get', async () => {
  const [ming] = await two()
  const [withMei, withNobody, lostGroup] = ['si_1001_1004', 'si_1001_999', 'gr_999']
  for (const conversationID of [withMei, withNobody, lostGroup])
    await ming.setConversationDraft({ conversationID, draftText: '周六' })
  const message = await ming.createTextMessage('在吗')
  await expect(ming.sendMessage({ message, groupID: '999' })).rejects.toThrow()
  const gone = ming.next('conversationDeleted')
  imSwitches.reinstall('1001')
  wakePhones()
  expect(await gone).toEqual([lostGroup, withNobody])
  expect(await ming.getConversations([withMei, withNobody, lostGroup])).toMatchObject([
    { showName: '小美', draftText: '周六' },
    { draftText: '' },
    { draftText: '', latestMsg: null },
  ])
})

/** As a browser keeps them, for all pages of one phone. */
function pageLocks() {
  const held = new Set<string>()
  const request = async (name: string, _: object, work: (lock: object | null) => unknown) => {
    if (held.has(name)) return work(null)
    held.add(name)
    await work({})
    held.delete(name)
  }
  return { request } as unknown as LockManager
}

it('finds in one page what only a second one had that was closed', async () => {
  const locks = pageLocks()
  const open = () => imDevice('two pages', undefined, locks)
  const [first, second] = [await open(), await open()]
  await first.enter('1001')
  await second.enter('1001')
  await second.goOffline()
  const message = await second.createPictureMessage(picture())
  await new Promise<Message>((onStored) => {
    second.sendMessage({ message, ...toHong, onStored }).catch(() => {})
  })
  await second.setConversationDraft({ conversationID: 'si_1001_1003', draftText: '周六' })
  // The newest draft stays.
  await second.setConversationDraft({ conversationID: 'si_1001_1004', draftText: '早' })
  await new Promise((resolve) => setTimeout(resolve, 2))
  await first.setConversationDraft({ conversationID: 'si_1001_1004', draftText: '早安' })
  const call = await second.createCustomMessage({ data: '{"customType":901}', description: '' })
  await second.addLocalMessage({ message: call, userID: '1003' })
  const [, deleted] = (await second.getHistory({ conversationID: withHong, count: 2 })).messageList.reverse()
  await second.deleteMessage(deleted!.clientMsgID)
  await Promise.all([first.logout(), second.logout()])

  const again = await open()
  imSwitches.link('1001', true)
  await again.enter('1001')
  const names = (await indexedDB.databases()).map(({ name }) => name)
  expect(names.filter((name) => name?.startsWith('two pages'))).toEqual(['two pages/1001'])
  const [failed] = await newest(again)
  expect(failed).toMatchObject({ clientMsgID: message.clientMsgID, status: 3 })
  expect(await again.getConversations(['si_1001_1003', 'si_1001_1004'])).toMatchObject([
    { draftText: '周六', latestMsg: { clientMsgID: call.clientMsgID } },
    { draftText: '早安' },
  ])
  expect(await again.hasMessage({ conversationID: withHong, clientMsgID: deleted!.clientMsgID })).toBe(false)
  const { pictureElem } = await again.sendMessage({ message: failed!, ...toHong })
  expect(await (await fetch(pictureElem!.sourcePicture.url)).text()).toBe('picture')
})

it('has a new token fetched for a picture, if the old one has run out and the link stands', async () => {
  const phone = await imDevice()
  await phone.enter('1001')
  const tellLinks = vi.spyOn(Gate.of(server.world), 'end').mockReturnValue()
  server.world.sessions.endAllOf('1001')
  tellLinks.mockRestore()
  const refused = phone.next('tokenRefused')
  const sending = phone.sendMessage({ message: await phone.createPictureMessage(picture()), ...toHong })
  await refused
  await phone.enter('1001')
  expect(await sending).toMatchObject({ status: 2 })
})

it('sends nothing whose file can’t be read', async () => {
  const [ming, hong] = await two()
  const arrivals = hong.hear('newMessage')
  const message = withPaths(await ming.createPictureMessage(picture()), {})
  const before = await newest(ming)
  await expect(ming.sendMessage({ message, ...toHong })).rejects.toMatchObject({ code: '1001' })
  expect([await newest(ming), arrivals]).toEqual([before, []])
})

it('sends nothing that another user of the phone has written', async () => {
  const [phone, hong] = [await imDevice(), await imDevice()]
  await hong.enter('1002')
  const arrivals = hong.hear('newMessage')
  await phone.enter('1003')
  const message = await phone.createTextMessage('小刚写的')
  await phone.enter('1001')
  await expect(phone.sendMessage({ message, ...toHong })).rejects.toMatchObject({ code: '10001' })
  await phone.sendMessage({ message: await phone.createTextMessage('小明写的'), ...toHong })
  await vi.waitFor(() => expect(arrivals).toMatchObject([{ textElem: { content: '小明写的' } }]))
})

it('hands an online-only message to the phones that are linked, and keeps it nowhere', async () => {
  const [ming, hong] = await two()
  const call = await ming.createCustomMessage({ data: '{"customType":200}', description: '' })
  const before = await newest(ming)
  const ring = hong.next('recvOnlineOnlyMessage')
  await ming.sendMessage({ message: call, ...toHong, isOnlineOnly: true })
  expect(await ring).toMatchObject({ clientMsgID: call.clientMsgID, sendID: '1001' })
  await hong.logout()
  await ming.sendMessage({ message: call, ...toHong, isOnlineOnly: true })
  expect(await newest(ming)).toEqual(before)
  await expect(ming.sendMessage({ message: call, userID: '1004', isOnlineOnly: true })).rejects.toMatchObject(
    { code: '1303' },
  )
})

it('tells the other phones of whoever answers a call, so that they stop ringing', async () => {
  const [ming, hong] = await two()
  const other = await imDevice()
  await other.enter('1002')
  const [atMing, atHong, atOther] = [ming, hong, other].map((phone) => phone.hear('recvOnlineOnlyMessage'))
  for (const customType of [203, 201]) {
    const message = await hong.createCustomMessage({ data: JSON.stringify({ customType }), description: '' })
    await hong.sendMessage({ message, userID: '1001', isOnlineOnly: true })
  }
  await vi.waitFor(() => expect([atMing, atHong, atOther].map((heard) => heard!.length)).toEqual([2, 0, 1]))
})
