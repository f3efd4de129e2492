import { type ImDevice, imDevice, imSwitches, wakePhones } from '@tests/imDevice'
import { expect, it, vi } from 'vitest'
import type { Message } from './records'

const MESSAGES = 1000
const chat = { conversationID: 'si_1001_1002' }

/** The same numbers in every run. */
function seeded(seed: number) {
  let state = seed
  return (below: number) => {
    state = (state * 48271) % 2147483647
    return state % below
  }
}

async function history(device: ImDevice): Promise<Message[]> {
  const all: Message[] = []
  for (let isEnd = false; !isEnd; ) {
    const page = await device.getHistory({ ...chat, startMsg: all[0], count: 15 })
    all.unshift(...page.messageList)
    isEnd = page.isEnd
  }
  return all
}

it('loses, doubles and swaps nothing while links break and a phone restarts', {
  timeout: 60_000,
}, async () => {
  const random = seeded(20_240_601)
  const phones = { '1001': await imDevice('ming'), '1002': await imDevice('hong') }
  const people = ['1001', '1002'] as const
  await Promise.all(people.map((id) => phones[id].enter(id)))
  const before = (await history(phones['1001'])).length

  const sends: Promise<unknown>[] = []
  const send = (id: (typeof people)[number], message: Message) => {
    const userID = id === '1001' ? '1002' : '1001'
    sends.push(phones[id].sendMessage({ message, userID }).catch(() => {}))
  }
  const restoreLinks = () => {
    for (const id of people) imSwitches.link(id, true)
    wakePhones()
  }
  for (let no = 1; no <= MESSAGES; no++) {
    const id = people[random(2)]!
    send(id, await phones[id].createTextMessage(`${no}`))
    if (random(40) === 0) imSwitches.link(people[random(2)]!, false)
    if (random(40) === 0) imSwitches.loseAnswers(people[random(2)]!, 1)
    if (random(15) === 0) restoreLinks()
    if (random(4) === 0) await new Promise((resolve) => setTimeout(resolve, random(6)))
    if (no !== MESSAGES / 2) continue
    // The page goes while messages wait for the link.
    imSwitches.link('1001', false)
    const message = await phones['1001'].createTextMessage('还在路上')
    send('1001', message)
    await phones['1001'].next(
      'conversationChanged',
      ([info]) => info?.latestMsg?.clientMsgID === message.clientMsgID,
    )
    await phones['1001'].logout()
    phones['1001'] = await imDevice('ming')
    restoreLinks()
    await phones['1001'].enter('1001')
  }
  const upkeep = setInterval(restoreLinks, 50)
  await Promise.all(sends)
  // A sync that ended just when the page went has called its messages failed: they are sent again by hand.
  for (const message of await history(phones['1001'])) if (message.status === 3) send('1001', message)
  await Promise.all(sends)

  const all = before + MESSAGES + 1
  const [mine, theirs] = await vi.waitFor(async () => {
    const both = await Promise.all(people.map((id) => history(phones[id])))
    expect(both.map(({ length }) => length)).toEqual([all, all])
    return both as [Message[], Message[]]
  })
  clearInterval(upkeep)
  const places = (list: Message[]) =>
    list.map(({ clientMsgID, seq, sendTime }) => [clientMsgID, seq, sendTime])
  expect(places(mine)).toEqual(places(theirs))
  expect(new Set(mine.map(({ clientMsgID }) => clientMsgID)).size).toBe(all)
  // 小红's phone ran through: her messages stand in the order in which she sent them.
  const hers = mine.slice(before).filter(({ sendID }) => sendID === '1002')
  const numbers = hers.map(({ textElem }) => Number(textElem?.content))
  expect(numbers).toEqual(numbers.toSorted((a, b) => a - b))
})
