import type { Page } from 'playwright-core'
import type { LocalServer } from '../../server/startServer'
import { type Measure, median } from './Bench'

const FRIENDS = 2000
const RUNS = 3
const SURNAMES = '王李张刘陈杨黄赵吴周徐孙马朱胡郭何高林罗郑梁谢宋唐许韩冯邓曹'
const GIVEN_NAMES = '明红刚美强丽静伟芳娜敏磊军洋勇艳杰娟涛超'

function befriendMany({ world }: LocalServer, userID: string) {
  for (let no = 0; no < FRIENDS; no++) {
    const nickName = SURNAMES[no % 30]! + GIVEN_NAMES[no % 20] + GIVEN_NAMES[no % 19]
    // Without a picture, since drawing generated pictures would take longer than the list itself.
    const { id } = world.accounts.add({ phone: `139${10_000_000 + no}`, nickName, avatarUrl: '' })
    world.im.friends.befriend(id, userID)
  }
}

/** The time from the tap until the first letter with its friends shows. */
async function openContacts(page: Page): Promise<number> {
  await page.getByRole('navigation').getByText('消息').click()
  await page.getByRole('button', { name: '通讯录' }).waitFor()
  return page.evaluate(async () => {
    await new Promise((resolve) => requestIdleCallback(resolve))
    const start = performance.now()
    document.querySelector<HTMLElement>('[aria-label="通讯录"]')!.click()
    // The first heading stands above all friends, the second one above those of the first letter.
    while (document.querySelectorAll('[data-route="/to_contacts"] h2').length < 2) {
      await new Promise(requestAnimationFrame)
    }
    return performance.now() - start
  })
}

/** The lengths of the frames in ms while the list scrolls. */
function scroll(page: Page): Promise<number[]> {
  return page.evaluate(async () => {
    const list = [...document.querySelectorAll('[data-route="/to_contacts"] *')].find(
      (element) =>
        getComputedStyle(element).overflowY === 'auto' && element.scrollHeight > element.clientHeight,
    )!
    const frames: number[] = []
    let last = performance.now()
    for (let step = 0; step < 100; step++) {
      list.scrollTop += 150
      await new Promise(requestAnimationFrame)
      frames.push(performance.now() - last)
      last = performance.now()
    }
    return frames
  })
}

const contacts: Measure = async ({ server, openPage }) => {
  befriendMany(server, '1004')
  const firstSyncs: Record<string, number[]> = { 小美: [], 小明: [] }
  const times: Record<string, number[]> = { 小美: [], 小明: [] }
  let frames: number[] = []
  for (let run = 0; run < RUNS; run++) {
    for (const [person, list] of Object.entries(times)) {
      const page = await openPage(person)
      // The first visit copies all contacts to the phone, so it isn't measured.
      const start = performance.now()
      await page.goto('/to_contacts')
      await page.locator('[data-route="/to_contacts"] h2').nth(1).waitFor({ timeout: 60_000 })
      firstSyncs[person]!.push(performance.now() - start)
      await page.goto('/')
      list.push(await openContacts(page))
      if (person === '小美') frames = await scroll(page)
    }
  }
  const against = (times: Record<string, number[]>) => {
    const [value, simplest] = Object.values(times).map(median) as [number, number]
    return { unit: 'ms' as const, value, simplest }
  }
  return [
    { what: 'A new phone until 2,000 friends are there, against two', ...against(firstSyncs) },
    { what: 'Contacts: 2,000 friends shown, against two', ...against(times) },
    {
      what: 'Contacts: a frame while 2,000 friends scroll, against 60 a second',
      unit: 'ms',
      value: median(frames),
      simplest: 1000 / 60,
    },
  ]
}

export default contacts
