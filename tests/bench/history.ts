/*
 * Runs the messaging engine in a bare page, without the application's interface, and times how it
 * reads 15 messages from a long and a short chat. The chats are filled on the server first, then
 * the engine logs in and syncs, and only the reads after that are timed.
 */
import { buildScript } from '@tests/buildApplication'
import type { ImEngine } from '@/platform/im_engine'
import { ImSwitches } from '../../server/im/ImSwitches'
import { type Measure, median } from './Bench'

const RUNS = 25

interface Globals {
  script: { imEngine: ImEngine }
}

/** Measures the messaging engine alone: whether a long chat takes longer to open than a short one. */
const history: Measure = async ({ server, openPage }) => {
  const chats = [10_000, 100].map(
    (messages) => new ImSwitches(server).fill('1001', { conversations: 1, messages })[0],
  )
  const page = await openPage()
  await page.goto('/simplest')
  await page.addScriptTag({ content: await buildScript('src/platform/im_engine/index.ts') })
  const setup = { token: server.world.sessions.start('1001').imToken, chats, runs: RUNS }
  const times = await page.evaluate(async ({ token, chats, runs }) => {
    const { imEngine } = (globalThis as unknown as Globals).script
    // Replacing `http` in the origin also turns `https` into `wss`.
    imEngine.setUp({
      platformID: 2,
      apiAddr: `${location.origin}/api`,
      wsAddr: `${location.origin.replace('http', 'ws')}/api/ws/im`,
      dataDir: 'bench',
    })
    // Listens before the login, since the sync may finish before `login` returns.
    const synced = new Promise((resolve) => imEngine.on('syncFinish', resolve))
    await imEngine.login({ userID: '1001', token })
    await synced
    const times: number[][] = chats.map(() => [])
    for (let run = 0; run < runs; run++) {
      // The chats take turns, so a slow spell of the machine touches both.
      for (const [at, groupID] of chats.entries()) {
        const start = performance.now()
        await imEngine.getHistory({ conversationID: `gr_${groupID}`, count: 15 })
        times[at]!.push(performance.now() - start)
      }
    }
    return times
  }, setup)
  const [value, simplest] = times.map(median) as [number, number]
  return [{ what: 'Chat of 10,000 messages read, against one of 100', unit: 'ms', value, simplest }]
}

export default history
