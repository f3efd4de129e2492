import { expect, it } from 'vitest'
import { type Message, messageSchema } from '@/platform/im_engine/records'
import { MessageList } from './MessageList'

const MINUTE = 60_000
const [SENDING, SENT, FAILED] = [1, 2, 3] as const

/** A message that is named after the minute in which it was sent. */
const at = (minute: number, fields: Partial<Message> = {}): Message =>
  messageSchema.parse({ clientMsgID: String(minute), sendTime: minute * MINUTE, status: SENT, ...fields })
const ids = ({ all }: MessageList) => all.map(({ clientMsgID }) => clientMsgID).join(' ')

it('puts pages of history in front, and once what they share with the list', () => {
  const list = new MessageList()
  list.add(at(30))
  list.prepend([at(10), at(20), at(30), at(40)])
  list.prepend([at(5), at(10)])
  expect(ids(list)).toBe('5 10 20 30 40')
})

it('moves a sent message to where the server has put it', () => {
  const list = new MessageList()
  list.prepend([at(10)])
  for (const clientMsgID of ['first', 'second']) list.add(at(11, { clientMsgID, status: SENDING }))
  // A message that arrives before the server's answer comes before the ones being sent.
  list.add(at(12))
  expect(ids(list)).toBe('10 12 first second')

  list.patch('first', { status: SENT, sendTime: 14 * MINUTE })
  expect(ids(list)).toBe('10 12 first second')
  list.add(at(15))
  list.patch('second', { status: SENT, sendTime: 13 * MINUTE })
  expect(ids(list)).toBe('10 12 second first 15')

  list.add(at(16, { status: FAILED }))
  list.add(at(17))
  list.patch('16', { status: SENT, sendTime: 18 * MINUTE })
  expect(ids(list)).toBe('10 12 second first 15 17 16')

  // The server's time may be just the one that the phone had noted.
  list.add(at(20, { status: SENDING }))
  list.add(at(21))
  list.patch('20', { status: SENT })
  expect(ids(list)).toBe('10 12 second first 15 17 16 20 21')
})

it('replaces a record and leaves the others as they are', () => {
  const list = new MessageList()
  list.prepend([at(10), at(20)])
  const before = list.all.slice()
  list.patch('20', { isRead: true })
  expect(list.all[0]).toBe(before[0])
  expect(list.all[1]).not.toBe(before[1])
  expect(before[1]).toMatchObject({ isRead: false })
  list.remove('10')
  expect([ids(list), list.has('10'), list.get('20')?.isRead]).toEqual(['20', false, true])
})

it('marks the first message and each after six quiet minutes with its time, and never takes a mark back', () => {
  const list = new MessageList()
  const marked = () => list.all.filter(({ exMap }) => exMap?.showTime).map(({ clientMsgID }) => clientMsgID)
  list.prepend([at(20), at(25), at(26)])
  list.add(at(31))
  list.add(at(32))
  expect(marked()).toEqual(['20', '26', '32'])
  list.prepend([at(18), at(19)])
  list.patch('26', at(26, { isRead: true }))
  expect(marked()).toEqual(['18', '20', '26', '32'])
})
