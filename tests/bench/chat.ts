/*
 * Times three things in a chat of 10,000 messages: opening it, sending into it and scrolling it.
 * Opening is compared with a chat of 100 messages, sending and scrolling with a bare page. That
 * bare page has to be measured to the end before the application opens, because `openPage` closes
 * the browser of the former page.
 */
import { enterChat } from '@tests/chatWalk'
import type { Page } from 'playwright-core'
import { ImSwitches } from '../../server/im/ImSwitches'
import { type Bench, frameTime, type Measure, median, type Row } from './Bench'

const RUNS = 9

/** The time from the next tap until the text is on the screen. */
function timeUntil(page: Page, text: string): Promise<number> {
  // Callers take this promise before they tap and await it afterwards, so the listener is in place
  // when the tap comes.
  return page.evaluate(
    (text) =>
      new Promise<number>((resolve) => {
        // The callback of the next frame ends the time, so the frame that brings the text counts
        // too.
        const look = (start: number) => {
          if (!document.querySelector('[role=log]')?.textContent?.includes(text)) return false
          requestAnimationFrame(() => resolve(performance.now() - start))
          return true
        }
        const onTap = () => {
          const start = performance.now()
          const observer = new MutationObserver(() => look(start) && observer.disconnect())
          observer.observe(document.body, { childList: true, subtree: true, characterData: true })
        }
        // Capturing on the window runs ahead of the page's own click handlers, so their work is
        // part of the time.
        addEventListener('click', onTap, { once: true, capture: true })
      }),
    text,
  )
}

async function opening(page: Page): Promise<Row> {
  // Index 0 holds the long chat and index 1 the short one, the order in which `value` and
  // `simplest` are taken below.
  const times: [number[], number[]] = [[], []]
  for (let run = 0; run < RUNS; run++) {
    for (const [at, messages] of [10_000, 100].entries()) {
      const shown = timeUntil(page, `第 ${messages} 条消息`)
      await page.getByRole('button', { name: `${messages} 条` }).click()
      times[at]!.push(await shown)
      await page.goBack()
      // `timeUntil` looks at the first log in the document, so the old one must be gone before the
      // next tap.
      await page.getByRole('log').waitFor({ state: 'detached' })
    }
  }
  const [value, simplest] = times.map(median) as [number, number]
  return { what: 'Chat of 10,000 messages opened, against one of 100', unit: 'ms', value, simplest }
}

/** A page that contains nothing but what is measured. */
async function simplestChat(openPage: Bench['openPage']): Promise<Page> {
  const page = await openPage()
  await page.goto('/simplest')
  await page.evaluate(() => {
    // The label, the button's name and the log's role match the application, so `sending` works on
    // both pages.
    document.body.innerHTML = `<input aria-label="输入消息"><button>发送</button>
      <div role="log" style="height:600px;overflow:auto">${'<p style="height:60px">消息</p>'.repeat(200)}</div>`
    const log = document.querySelector('[role=log]')!
    log.scrollTop = log.scrollHeight
    document.querySelector('button')!.onclick = () => {
      const line = document.createElement('p')
      line.textContent = document.querySelector('input')!.value
      log.append(line)
    }
  })
  return page
}

async function sending(page: Page): Promise<number> {
  const times: number[] = []
  for (let run = 0; run < RUNS; run++) {
    // Each run needs a text of its own, otherwise the message of an earlier run would end the time
    // at once.
    const text = `到了 ${run}`
    await page.getByLabel('输入消息').fill(text)
    const shown = timeUntil(page, text)
    await page.getByRole('button', { name: '发送' }).click()
    times.push(await shown)
  }
  return median(times)
}

const chat: Measure = async ({ server, openPage }) => {
  for (const messages of [10_000, 100]) {
    const [groupID] = new ImSwitches(server).fill('1001', { conversations: 1, messages }) as [string]
    server.world.im.groups.edit('1001', { groupID, groupName: `${messages} 条` })
  }
  const simplest = await simplestChat(openPage)
  const simplestFrame = await frameTime(simplest)
  const simplestSend = await sending(simplest)

  const page = await openPage('小明')
  await page.goto('/')
  await enterChat(page, '10000 条')
  // `opening` taps the chats in the list, so it has to start from there.
  await page.goBack()
  const opened = await opening(page)
  await enterChat(page, '10000 条')
  const value = await sending(page)
  return [
    opened,
    { what: 'Sent message on the screen', unit: 'ms', value, simplest: simplestSend },
    {
      what: 'Scrolling up a long chat: slower frames',
      unit: 'ms',
      value: await frameTime(page),
      simplest: simplestFrame,
    },
  ]
}

export default chat
