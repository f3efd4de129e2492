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
const { SEED = '1', STEPS = '25' } = process.env
/** A deed is given up after this time: what somebody else has done at the same moment may have covered its button. */
const PATIENCE_MS = 2500
/** People who act at once begin at different moments of this time. */
const AT_ONCE_MS = 400

/** So much time passes between two steps: calls are repeated, films are loaded, notices go. */
const STEP_MS = 700

/** Somebody with a phone, in the chat with a friend. */
class Person {
  /** Whether their finger lies on the button that records a voice. */
  isHolding = false

  constructor(
    readonly id: string,
    readonly name: string,
    readonly friendId: string,
    readonly page: Page,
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
    await person.tap('全屏')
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
      await person.tap(/等待开始|进入会议/)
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

journey(`nobody is heard without seeing it, whatever people do together (${SEED})`, async (walk) => {
  const { server, openApp, moveClock } = walk
  const { world, url } = server
  const { roomId, id } = world.meetings.add({ id: '1001' }, meetingPlan(world))
  const seats = () => world.rooms.find(roomId)?.participants.map(({ userId }) => userId) ?? []
  const link = {
    contentType: ContentType.text,
    textElem: { content: `${url}/meeting/detail?meetingId=${id}` },
  }
  for (const userID of ['1002', '1003'])
    for (const content of [media.video, texts.voice, link])
      world.im.messages.send('1001', { message: { clientMsgID: randomUUID(), ...content }, userID })
  const join = async (id: string, name: string, friendId: string, friend: string) => {
    const page = await openApp(name)
    await watchPhone(page)
    await page.reload()
    await enterChat(page, friend)
    await page.getByRole('link').waitFor()
    page.setDefaultTimeout(PATIENCE_MS)
    return new Person(id, name, friendId, page)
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
    const done = new Map<string, string>()
    const act = async (person: Person) => {
      const { use, isSmall, isCovered } = before.get(person.id)!
      const isLeading = use === 'meets' && !isSmall && world.rooms.find(roomId)?.roleOf(person.id) === 'host'
      const choice = person.isHolding ? DEEDS.holds : isSmall ? DEEDS.meetsInChat : DEEDS[use]
      const { leave, ...rest } = choice
      const deeds = Object.entries(isLeading ? { ...rest, ...DEEDS.leads } : choice)
      const [name, deed] = deeds[Math.floor(next() * deeds.length)]!
      done.set(person.id, name)
      await pause(next() * AT_ONCE_MS)
      // A film, or a sheet that was left open.
      if (isCovered) await person.page.goBack()
      await deed(person).catch(() => done.set(person.id, `${name} (in vain)`))
    }
    const start = Date.now()
    await moveClock(STEP_MS)
    await Promise.all(people.filter((_, at) => at === step % 3 || next() < 0.5).map(act))
    story.push(people.flatMap(({ id, name }) => (done.has(id) ? `${name} ${done.get(id)}` : [])).join(', '))

    /** What can't be, in the words of whoever reads it. */
    const faults = (after: Map<string, Look>) =>
      people.flatMap((person) => {
        const { id, friendId, name, isHolding } = person
        const look = after.get(id)!
        const { use, devices, sounds } = look
        const was = before.get(id)!.use
        const deed = done.get(id)
        const isAnybody = (does: Use, ...whom: string[]) => whom.some((one) => after.get(one)!.use === does)
        const others = people.filter((other) => other !== person)
        const callers = others.filter((other) => other.friendId === id).map((other) => other.id)
        const isInRoom = use === 'talks' || use === 'meets'
        const rules: [string, boolean][] = [
          ['is heard without seeing it', isInRoom && look.isHeard && !look.seesMicrophone],
          ['is heard while dictating', isInRoom && look.isHeard && look.isRecording],
          [
            `has left ${devices} open`,
            !isInRoom && use !== 'calls' && !(isHolding && use === 'idle') && devices.length > 0,
          ],
          [
            `hears ${sounds}`,
            (look.isRecording || ['rings', 'calls', 'talks'].includes(use)) && sounds.length > 0,
          ],
          ['sees a film in place of a call', use === 'rings' && look.isFullScreen],
          ['isn’t where the server thinks', seats().includes(id) !== (use === 'meets')],
          ['calls nobody', use === 'calls' && !isAnybody('rings', friendId)],
          ['is called by nobody', use === 'rings' && !isAnybody('calls', ...callers)],
          ['talks to nobody', use === 'talks' && !isAnybody('talks', friendId, ...callers)],
          ['has lost the call', was === 'talks' && use !== 'talks' && ![...done.values()].includes('hangUp')],
          ['has lost the meeting', was === 'meets' && use !== 'meets' && deed !== 'leave'],
          [
            'couldn’t enter',
            deed === 'enter' && use === 'idle' && !callers.some((caller) => done.get(caller) === 'call'),
          ],
          [
            'was refused',
            deed === 'call' && use === 'idle' && before.get(friendId)!.use === 'idle' && !done.has(friendId),
          ],
        ]
        return rules.flatMap(([fault, isSo]) => (isSo ? `${name} ${fault}` : []))
      })
    let after = before
    const told = `${story.join('\n')}\nand then, with SEED=${SEED}`
    await expect
      .poll(async () => faults((after = await lookAtAll())), { message: told, timeout: 10_000 })
      .toEqual([])
    before = after
    if (process.env.TELL)
      story.push(`   ${Date.now() - start} ${[...before.values()].map(({ use }) => use).join(' ')}`)
  }
  if (process.env.TELL) console.log(story.join('\n'))
})
