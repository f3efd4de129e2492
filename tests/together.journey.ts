import { randomUUID } from 'node:crypto'
import { enterChat } from '@tests/chatWalk'
import { journey } from '@tests/journey'
import { type Look, lookAtPhone, type Use, watchPhone } from '@tests/lookAtPhone'
import { meetingPlan } from '@tests/meetingPlan'
import { numbersFrom } from '@tests/numbersFrom'
import type { Page } from 'playwright-core'
import { expect } from 'vitest'
import { media, texts } from '@/gallery/sampleContents'
import { ContentType } from '@/platform/im_engine/codes'
import { pause } from '@/platform/time/pause'

/** Another seed tells another story: `SEED=7 STEPS=100 npx vitest run --project journeys tests/together.journey.ts`. */
const { SEED = '2', STEPS = '20' } = process.env
/** A deed is given up after this time: what somebody else has done at the same moment may have covered its button. */
const PATIENCE_MS = 2500
/** People who act at once begin at different moments of this time. */
const AT_ONCE_MS = 400
const LATE_MS = 2500
/** Where the story begins: somebody is called on their way into a meeting, and takes the call. */
const BEGINNING: Record<string, string>[] = [{ 小明: 'enter', 小红: 'call' }, { 小明: 'take' }]
/** So much time passes between two steps: films are loaded, notices go. */
const STEP_MS = 700
/** Until then a phone has heard what it had missed, such as a call while it was loading the page again. */
const REPEATED_MS = 4000

/** Somebody with a phone, in the chat with a friend. */
class Person {
  /** Whether their finger lies on the button that records a voice. */
  isHolding = false

  constructor(
    readonly id: string,
    readonly name: string,
    readonly friendId: string,
    readonly page: Page,
    /** Lets the server be slow to say whether somebody may enter the meeting. Gives the end of that. */
    readonly delayEntry: () => Promise<void>,
  ) {}

  tap(name: string | RegExp) {
    return this.page.getByRole('button', { name }).last().click()
  }

  async goToChat() {
    for (let back = 0; back < 3; back++) {
      if (await this.page.locator('[data-route="/chat"]:not([inert])').count()) return
      // To go back would refuse a call.
      if ((await lookAtPhone(this.page)).use === 'rings') break
      await this.page.goBack()
    }
    throw new Error('The chat can’t be reached')
  }

  /** Opens the list of the meeting's people, and closes it again. */
  async manage(act: () => Promise<unknown>) {
    await this.tap('会议成员')
    await act()
    await this.tap('返回')
  }
}

type Deeds = Record<string, (person: Person) => Promise<unknown>>

/** What anybody can do in a chat, also during a meeting. */
const IN_CHAT: Deeds = {
  async speak(person) {
    await person.goToChat()
    if (!(await person.page.getByRole('button', { name: '按住 说话' }).count())) await person.tap('语音')
    await person.page.getByRole('button', { name: '按住 说话' }).hover()
    await person.page.mouse.down()
    person.isHolding = true
  },
  async listen(person) {
    await person.goToChat()
    await person.page.getByLabel('语音 5 秒').last().click()
  },
  async watch(person) {
    await person.goToChat()
    await person.page.getByText('00:08').click()
    await person.page.getByRole('dialog').locator('[data-part="controls"]').first().click()
    // Only a film that was loaded ahead can fill the screen.
    const fill = person.page.getByRole('button', { name: '全屏' })
    await fill.click({ timeout: 500 }).catch(() => {})
  },
}

const reload: Deeds = { reload: ({ page }) => page.reload() }

const DEEDS: Record<Use | 'holds' | 'meetsInChat' | 'leads', Deeds> = {
  idle: {
    ...IN_CHAT,
    async call(person) {
      await person.goToChat()
      if (!(await person.page.getByRole('button', { name: '音视频通话' }).count())) await person.tap('更多')
      await person.tap('音视频通话')
      await person.page.getByRole('dialog').getByText('语音通话').click()
    },
    async enter(person) {
      await person.goToChat()
      await person.page.getByRole('link').click()
      const way = person.page.getByRole('button', { name: /等待开始|进入会议/ })
      await way.waitFor()
      const answer = person.delayEntry()
      await way.click()
      await answer
    },
  },
  holds: {
    async letGo(person) {
      person.isHolding = false
      await person.page.mouse.up()
    },
  },
  rings: { take: (person) => person.tap('接听'), refuse: (person) => person.tap('拒绝') },
  calls: { cancel: (person) => person.tap('取消呼叫') },
  talks: { ...reload, mute: (person) => person.tap('静音'), hangUp: (person) => person.tap('挂断') },
  meets: {
    ...reload,
    switch: (person) => person.tap(/^(关闭语音|开启语音|已全员静音)$/),
    async minimise(person) {
      await person.tap(/^(离开|结束)$/)
      await person.tap('最小化（保持连接）')
    },
    async leave(person) {
      await person.tap('离开')
      await person.tap('离开会议')
    },
  },
  meetsInChat: { ...reload, ...IN_CHAT, return: (person) => person.tap('回到会议') },
  leads: {
    muteAll: (person) =>
      person.manage(async () => {
        await person.tap('全体静音')
        await person.tap('确认')
      }),
    allowAll: (person) => person.manage(() => person.tap('解除静音')),
    switchOther: (person) =>
      person.manage(() => person.page.getByRole('listitem').last().getByRole('button').last().click()),
  },
}

/** What people tried at once, and what came of it. */
interface Step {
  people: Person[]
  tried: Map<string, string>
  done: Map<string, string>
  before: Map<string, Look>
  after: Map<string, Look>
  /** Who is in the meeting's room as the server sees it. */
  seats: string[]
}

/** What can't be, whatever people do, in the words of whoever reads it. */
function faultsOf({ people, tried, done, before, after, seats }: Step): string[] {
  const triedBy = (some: Person[], deed: string) => some.some(({ id }) => tried.get(id) === deed)
  return people.flatMap((person) => {
    const { id, friendId, name, isHolding } = person
    const { use, devices, sounds, isHeard, seesMicrophone, isRecording, isFullScreen } = after.get(id)!
    const was = before.get(id)!.use
    const others = people.filter((other) => other !== person)
    const callers = others.filter((other) => other.friendId === id)
    const partners = [...callers.map((caller) => caller.id), friendId]
    const isAnybody = (does: Use, some: string[]) => some.some((one) => after.get(one)!.use === does)
    const isInRoom = use === 'talks' || use === 'meets'
    const mayRecord = isHolding && use === 'idle'
    const wasFree = before.get(friendId)!.use === 'idle' && !tried.has(friendId)
    const rules: [fault: string, isSo: boolean][] = [
      ['is heard without seeing it', isInRoom && isHeard && !seesMicrophone],
      ['is heard while dictating', isInRoom && isHeard && isRecording],
      [`has left ${devices} open`, !isInRoom && use !== 'calls' && !mayRecord && devices.length > 0],
      [`records ${sounds}`, isRecording && sounds.length > 0],
      [`hears ${sounds} in a call`, ['rings', 'calls', 'talks'].includes(use) && sounds.length > 0],
      ['sees a film in place of a call', use === 'rings' && isFullScreen],
      ['isn’t where the server thinks', seats.includes(id) !== (use === 'meets')],
      ['calls nobody', use === 'calls' && !isAnybody('rings', [friendId])],
      ['is called by nobody', use === 'rings' && !isAnybody('calls', partners)],
      ['talks to nobody', use === 'talks' && !isAnybody('talks', partners)],
      ['has taken a call in vain', done.get(id) === 'take' && use !== 'talks' && !triedBy(others, 'cancel')],
      ['has lost the call', was === 'talks' && use !== 'talks' && !triedBy(people, 'hangUp')],
      ['has lost the meeting', was === 'meets' && use !== 'meets' && !triedBy([person], 'leave')],
      ['couldn’t enter', done.get(id) === 'enter' && use === 'idle' && !triedBy(callers, 'call')],
      ['was refused', done.get(id) === 'call' && use === 'idle' && wasFree && !triedBy(others, 'call')],
    ]
    return rules.flatMap(([fault, isSo]) => (isSo ? `${name} ${fault}` : []))
  })
}

journey(`nobody is heard without seeing it, whatever people do together (${SEED})`, async (walk) => {
  const { server, openApp, moveClock } = walk
  const { world, url } = server
  const { roomId, id } = world.meetings.add({ id: '1003' }, meetingPlan(world))
  const seats = () => world.rooms.find(roomId)?.participants.map(({ userId }) => userId) ?? []
  const link = {
    contentType: ContentType.text,
    textElem: { content: `${url}/meeting/detail?meetingId=${id}` },
  }
  for (const userID of ['1002', '1003'])
    for (const content of [media.video, texts.voice, link])
      world.im.messages.send('1001', { message: { clientMsgID: randomUUID(), ...content }, userID })
  const delayEntry = () => pause(LATE_MS).then(server.switches.hold('/api/app/meeting'))
  const join = async (id: string, name: string, friendId: string, friend: string) => {
    const page = await openApp(name)
    await watchPhone(page)
    await page.reload()
    await enterChat(page, friend)
    await page.getByRole('link').waitFor()
    page.setDefaultTimeout(PATIENCE_MS)
    return new Person(id, name, friendId, page, delayEntry)
  }
  const people = await Promise.all([
    join('1001', '小明', '1002', '小红'),
    join('1002', '小红', '1001', '小明'),
    join('1003', '小刚', '1001', '小明'),
  ])
  const lookAtAll = async () => {
    const looks = people.map(async ({ id, page }) => [id, await lookAtPhone(page)] as const)
    return new Map(await Promise.all(looks))
  }

  const next = numbersFrom(Number(SEED))
  const story: string[] = []
  let before = await lookAtAll()
  for (let step = 0; step < Number(STEPS); step++) {
    const tried = new Map<string, string>()
    const done = new Map<string, string>()
    const beginning = BEGINNING[step]
    const who = people.filter(({ name }, at) =>
      beginning ? beginning[name] : at === step % 3 || next() < 0.5,
    )
    const act = async (person: Person) => {
      const { use, isSmall, isCovered } = before.get(person.id)!
      const isLeading = use === 'meets' && !isSmall && world.rooms.find(roomId)?.roleOf(person.id) === 'host'
      const choice = person.isHolding ? DEEDS.holds : isSmall ? DEEDS.meetsInChat : DEEDS[use]
      const { leave, ...rest } = choice
      const all = Object.entries(isLeading ? { ...rest, ...DEEDS.leads } : choice)
      const begun = all.filter(([name]) => name === beginning?.[person.name])
      const deeds = begun.length ? begun : all
      const [name, deed] = deeds[Math.floor(next() * deeds.length)]!
      tried.set(person.id, name)
      await pause(next() * AT_ONCE_MS)
      // A film, or a sheet that was left open.
      if (isCovered) await person.page.goBack()
      const isDone = await deed(person).then(
        () => true,
        () => false,
      )
      if (isDone) done.set(person.id, name)
    }
    await moveClock(STEP_MS)
    await Promise.all(who.map(act))
    const tell = ({ id, name }: Person) => `${name} ${tried.get(id)}${done.has(id) ? '' : ' (in vain)'}`
    story.push(
      people
        .filter(({ id }) => tried.has(id))
        .map(tell)
        .join(', '),
    )
    // What somebody has set off may show a little later.
    await pause(AT_ONCE_MS)
    let after = before
    const told = `${story.join('\n')}\nand then, with SEED=${SEED}`
    let waitedMs = 0
    const look = async () => {
      after = await lookAtAll()
      const found = faultsOf({ people, tried, done, before, after, seats: seats() })
      if (found.length && waitedMs < REPEATED_MS) {
        waitedMs += 500
        await moveClock(500)
      }
      return found
    }
    await expect.poll(look, { message: told }).toEqual([])
    before = after
  }
  console.log(story.join('\n'))
})
