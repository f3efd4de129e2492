import { randomUUID } from 'node:crypto'
import { imDevice } from '@tests/imDevice'
import { server } from '@tests/server'
import { expect, it, onTestFinished, vi } from 'vitest'
import type { Changes } from './changes'
import { ImError } from './ImError'
import { conversationInfoSchema, messageSchema } from './records'

const withHong = 'si_1001_1002'

/** What other servers and phones write, and what is read in its place. */
it.each([
  ['text', (sendID: unknown) => messageSchema.parse({ sendID }).sendID, [null, ''], [1002, '1002'], [{}, '']],
  ['number', (seq: unknown) => messageSchema.parse({ seq }).seq, [null, 0], ['12', 12], ['many', 0], ['', 0]],
  [
    'flag',
    (isRead: unknown) => messageSchema.parse({ isRead }).isRead,
    [null, false],
    [1, true],
    ['TRUE', true],
    [0, false],
  ],
  [
    'choice',
    (status: unknown) => messageSchema.parse({ status }).status,
    [null, 1],
    ['2', 2],
    [4, 1],
    ['sent', 1],
  ],
  [
    'list',
    (atUserList: unknown) => messageSchema.parse({ atTextElem: { atUserList } }).atTextElem?.atUserList,
    [null, []],
    [
      [1002, null, '1003'],
      ['1002', '1003'],
    ],
  ],
  [
    'element',
    (faceElem: unknown) => messageSchema.parse({ faceElem }).faceElem,
    [null, undefined],
    ['😀', undefined],
    [{}, { index: -1, data: '' }],
  ],
  [
    'setting',
    (recvMsgOpt: unknown) => conversationInfoSchema.parse({ recvMsgOpt }).recvMsgOpt,
    [null, 0],
    [1, 2],
  ],
] as [string, (given: unknown) => unknown, ...[given: unknown, read: unknown][]][])(
  'reads every %s for itself',
  (_, read, ...cases) => {
    expect(cases.map(([given]) => read(given))).toEqual(cases.map(([, wanted]) => wanted))
  },
)

it.each<[string, keyof Changes, object]>([
  [
    'an announcement without its text',
    'message',
    { contentType: 1519, notificationElem: { detail: 'null' } },
  ],
  [
    'a message without anything',
    'message',
    { textElem: null, status: 'new', sessionType: null, recvID: null },
  ],
  ['a setting without its conversation', 'conversationSet', { isPinned: true }],
  ['a kind of change that it doesn’t know', 'storyAdded' as keyof Changes, {}],
])('hears what follows %s', async (_, kind, record) => {
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  onTestFinished(() => void vi.restoreAllMocks())
  const ming = await imDevice()
  await ming.enter('1001')
  const isHeard = ming.next('newMessage', ({ textElem }) => textElem?.content === '听得见吗')
  const given = { clientMsgID: randomUUID(), sendID: '1002', recvID: '1001', ...record }
  server.world.im.logs.add(['1001'], kind, given as never)
  const message = { clientMsgID: randomUUID(), contentType: 101, textElem: { content: '听得见吗' } }
  server.world.im.messages.send('1002', { message, userID: '1001' })
  await isHeard
})

it('changes only the settings that a server names', async () => {
  const ming = await imDevice()
  await ming.enter('1001')
  await ming.setConversation({ conversationID: withHong, req: { isPinned: true, ex: '{}' } })
  const isChanged = ming.next('conversationChanged')
  const set = { conversationID: withHong, isPinned: null, ex: null, recvMsgOpt: 1 }
  server.world.im.logs.add(['1001'], 'conversationSet', set as never)
  expect(await isChanged).toMatchObject([{ isPinned: true, ex: '{}', recvMsgOpt: 2 }])
})

it('takes nothing for an empty list, and a number for the code of a refusal', async () => {
  const ming = await imDevice()
  await ming.enter('1001')
  vi.spyOn(server.world.im.people, 'infos').mockReturnValueOnce(null as never)
  onTestFinished(() => void vi.restoreAllMocks())
  expect(await ming.getUsersInfo(['1002'])).toEqual([])
  vi.spyOn(server.world.im.groups, 'quit').mockImplementationOnce(() => {
    throw new ImError(1203 as never)
  })
  await expect(ming.quitGroup('1680000001')).rejects.toMatchObject({ code: '1203' })
})
