import { setTimeout as wait } from 'node:timers/promises'
import { afterAll, beforeEach, expect, it, vi } from 'vitest'
import { WebSocket } from 'ws'
import * as z from 'zod/mini'
import { del, get, of, post, put, stream } from '@/api/endpoint'
import { Http } from '@/api/Http'
import { feedback } from '@/design/overlay/feedback'
import { settings } from '@/settings'
import { startServer } from '../startServer'
import { Refusal } from '../world/Refusal'
import { DoneRequests } from './DoneRequests'
import { id } from './inputs'
import { liveLink } from './liveLink'
import { nothing, route } from './route'
import { serve } from './serve'

const asked = z.looseObject({ id })
let isListening = false
let counted = 0
const routes = serve([
  ...(['GET', 'POST', 'PUT', 'DELETE'] as const).map((method) =>
    route(`${method} /test/notes/:id`, asked, ({ user, input }) => [method, user.id, input]),
  ),
  route('POST /test/count', z.object({ to: z.number() }), ({ user, input: { to } }) => {
    if (to === 0) throw new Refusal('没有可数的')
    counted++
    return async function* (signal: AbortSignal) {
      isListening = true
      signal.addEventListener('abort', () => {
        isListening = false
      })
      for (let at = 1; at <= to; at++) yield { type: 'count', at, for: user.id }
      await wait(30_000, null, { signal })
    }
  }),
  route('GET /test/silence', nothing, () => async function* () {}),
])
const link = liveLink(
  '/api/ws/test',
  (text) => JSON.parse(text).token,
  ({ user, send }) =>
    (text) =>
      send(`${user.id} ${JSON.parse(text).say}`),
)

const server = await startServer({
  pages(app, local) {
    routes(app, local)
    link(app, local)
  },
})
settings.origin = server.url
afterAll(() => server.close())

let token = ''
beforeEach(() => {
  server.reset()
  token = server.world.sessions.start('1001').token
  Http.changeAuth(token)
})

const TestApis = {
  read: get('/test/notes/:id', { query: of<{ page: number }>() }),
  answer: post('/test/notes/:id', { body: of<Record<string, string>>() }),
  change: put('/test/notes/:id', { body: of<{ title: string }>() }),
  remove: del('/test/notes/:id'),
  count: stream('POST', '/test/count', {
    body: of<{ to: number }>(),
    event: ({ name, data }) => [name, JSON.parse(data).at, JSON.parse(data).for],
  }),
  silence: stream('GET', '/test/silence', { event: ({ name }) => name }),
}

it('asks by every verb, with an id in the path that leads nowhere else', async () => {
  const { read, answer, change, remove } = TestApis
  expect(await read(7, { page: 2 })).toEqual(['GET', '1001', { id: '7', page: '2' }])
  expect(await answer('a/../b?c=1', { 你好: '好' })).toEqual([
    'POST',
    '1001',
    { id: 'a/../b?c=1', 你好: '好' },
  ])
  expect(await change('n1', { title: '一' })).toEqual(['PUT', '1001', { id: 'n1', title: '一' }])
  expect(await remove('n 1')).toEqual(['DELETE', '1001', { id: 'n 1' }])
  await expect(remove('..')).rejects.toMatchObject({ code: 400, message: '请求有误' })
})

it('names encrypted addresses behind a proxy that encrypts', async () => {
  const headers = { 'x-forwarded-proto': 'https' }
  const answer = await fetch(`${server.url}/api/app/app/version/info`, { headers })
  expect((await answer.json()).data.downloadUrl).toMatch(/^https:/)
})

it('tells events as they happen, until nobody listens', async () => {
  const page = new AbortController()
  const events = TestApis.count({ to: 2 }, { signal: page.signal })
  expect((await events.next()).value).toEqual(['count', 1, '1001'])
  expect((await events.next()).value).toEqual(['count', 2, '1001'])
  expect(isListening).toBe(true)
  page.abort()
  await expect(events.next()).rejects.toMatchObject({ kind: 'cancelled' })
  await vi.waitFor(() => expect(isListening).toBe(false))

  expect(await TestApis.silence().next()).toEqual({ done: true, value: undefined })
})

it('does once what a browser had to send twice, and answers both times alike', async () => {
  const sent = vi.spyOn(globalThis, 'fetch')
  const again = async (Authorization = token) => {
    const [url, request] = sent.mock.lastCall!
    const answer = await fetch(url, { ...request, headers: { ...request!.headers, Authorization } })
    return answer.body!.getReader().read()
  }
  const before = counted
  for (const to of [1, 2]) expect((await TestApis.count({ to }).next()).value).toEqual(['count', 1, '1001'])
  expect(new TextDecoder().decode((await again()).value)).toContain('"at":1')
  expect(counted).toBe(before + 2)
  // A new token leaves the user the same. Nobody else gets their answer.
  await again(server.world.sessions.start('1001').token)
  expect(counted).toBe(before + 2)
  await again(server.world.sessions.start('1002').token)
  expect(counted).toBe(before + 3)
  sent.mockRestore()
})

it('does again what has failed', async () => {
  const done = new DoneRequests()
  const work = vi.fn().mockRejectedValueOnce(new Error('busy')).mockResolvedValue('done')
  await expect(done.once('1', work)).rejects.toThrow('busy')
  expect(await done.once('1', work)).toBe('done')
})

it('fails a stream like any request before its first event, and by the broken line after it', async () => {
  const toast = vi.spyOn(feedback, 'toast')
  await expect(TestApis.count({ to: 0 }).next()).rejects.toMatchObject({
    kind: 'refused',
    message: '没有可数的',
  })
  const events = TestApis.count({ to: 1 })
  await events.next()
  server.switches.dropConnections()
  await expect(events.next()).rejects.toMatchObject({ kind: 'unreachable' })
  expect(toast).not.toHaveBeenCalled()
})

it('renews a refused token once for a stream, too', async () => {
  server.world.sessions.expire()
  const renew = vi.fn(async () => server.world.sessions.start('1002').token)
  Http.changeAuth(token, renew)
  expect((await TestApis.count({ to: 1 }).next()).value).toEqual(['count', 1, '1002'])
  expect(renew).toHaveBeenCalledExactlyOnceWith(token)
  Http.changeAuth(token, async () => null)
  await expect(TestApis.count({ to: 1 }).next()).rejects.toMatchObject({ kind: 'status', code: 401 })
})

it('lets only signed-in people onto a live link, and cuts it with the login and the connections', async () => {
  const open = async (token: string) => {
    const socket = new WebSocket(`${server.url.replace('http', 'ws')}/api/ws/test`)
    const heard: string[] = []
    const closed = new Promise((resolve) => socket.once('close', () => resolve('closed')))
    socket.on('error', () => {})
    socket.on('message', (text) => heard.push(String(text)))
    socket.once('open', () => socket.send(JSON.stringify({ token, say: '到' })))
    await Promise.race([closed, vi.waitFor(() => expect(heard).toEqual(['1001 到']))])
    return { socket, closed, heard }
  }
  expect(await (await open('stranger')).closed).toBe('closed')

  const signedOut = await open(token)
  server.world.sessions.endAllOf('1001')
  await signedOut.closed

  const { token: next } = server.world.sessions.start('1001')
  vi.spyOn(console, 'error').mockImplementation(() => {})
  const confused = await open(next)
  confused.socket.send('{')
  await confused.closed
  const dropped = await open(next)
  server.switches.dropConnections()
  await dropped.closed
  server.switches.cut('/api/ws/test')
  expect((await open(next)).heard).toEqual([])
})

it('cuts a live link whose phone has fallen silent, and no other', async () => {
  vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval'] })
  const open = async (autoPong: boolean) => {
    const socket = new WebSocket(`${server.url.replace('http', 'ws')}/api/ws/test`, { autoPong })
    let asked = 0
    socket.on('ping', () => asked++)
    socket.once('open', () => socket.send(JSON.stringify({ token, say: '到' })))
    await new Promise((resolve) => socket.once('message', resolve))
    return { socket, isAsked: (times: number) => vi.waitFor(() => expect(asked).toBe(times)) }
  }
  const [silent, other] = [await open(false), await open(true)]
  const cut = new Promise((resolve) => silent.socket.once('close', resolve))
  for (const times of [1, 2, 3]) {
    vi.advanceTimersByTime(4000)
    await Promise.all([silent.isAsked(times), other.isAsked(times)])
  }
  expect(silent.socket.readyState).toBe(WebSocket.OPEN)
  vi.advanceTimersByTime(4000)
  await cut
  await other.isAsked(4)
  vi.useRealTimers()
})
