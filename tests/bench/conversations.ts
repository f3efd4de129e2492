import { randomUUID } from 'node:crypto'
import { ContentType } from '@/platform/im_engine/codes'
import { ImSwitches } from '../../server/im/ImSwitches'
import type { Bench, Measure } from './Bench'

const ARRIVING = 40
/** Long enough for each message to be drawn before the next one arrives. */
const APART_MS = 100
const WORK = ['ScriptDuration', 'RecalcStyleDuration', 'LayoutDuration']

/** The page's work, in ms, for a message that moves its conversation to the top of the open list. */
async function costOfMessage({ server, openPage }: Bench, userID: string, conversations: number) {
  const groups = new ImSwitches(server).fill(userID, { conversations, messages: 1 })
  const page = await openPage(server.world.accounts.get(userID)!.nickName)
  await page.goto('/')
  await page.getByRole('navigation').getByText('消息').click()
  // The first visit copies all messages to the phone, so it isn't measured.
  await page.getByText('第 1 条消息').first().waitFor({ timeout: 60_000 })
  const devTools = await page.context().newCDPSession(page)
  await devTools.send('Performance.enable')
  const workedMs = async () => {
    const { metrics } = await devTools.send('Performance.getMetrics')
    return metrics.reduce((sum, { name, value }) => sum + (WORK.includes(name) ? value * 1000 : 0), 0)
  }
  const before = await workedMs()
  for (let no = 1; no <= ARRIVING; no++) {
    const message = {
      clientMsgID: randomUUID(),
      contentType: ContentType.text,
      textElem: { content: `到达 ${no}` },
    }
    server.world.im.messages.send('1002', { message, groupID: groups[no % groups.length] })
    await new Promise((resolve) => setTimeout(resolve, APART_MS))
  }
  await page.getByText(`到达 ${ARRIVING}`).waitFor()
  return ((await workedMs()) - before) / ARRIVING
}

const conversations: Measure = async (bench) => [
  {
    what: 'A message arrives in a list of 400 chats, against one of 5',
    unit: 'ms',
    value: await costOfMessage(bench, '1003', 400),
    simplest: await costOfMessage(bench, '1004', 5),
  },
]

export default conversations
