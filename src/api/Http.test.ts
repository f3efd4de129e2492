import { server } from '@tests/server'
import fastify from 'fastify'
import { afterAll, afterEach, beforeAll, beforeEach, expect, it, vi } from 'vitest'
import { feedback } from '@/design/overlay/feedback'
import { connectivity } from '@/platform/connectivity/connectivity'
import { serverTime } from '@/platform/time/serverTime'
import { settings } from '@/settings'
import { Apis } from './Apis'
import { Http, type RequestOptions } from './Http'
import type { ServerEvent } from './serverEvents'

beforeEach(() => {
  feedback.toast('')
  Http.changeAuth('')
})
afterEach(() => {
  connectivity.type = 'other'
  vi.restoreAllMocks()
})

it('tells the user of a failure once, then raises it by its kind and code', async () => {
  const toast = vi.spyOn(feedback, 'toast')
  vi.spyOn(console, 'error').mockImplementation(() => {})
  const signIn = (password: string) => Apis.userLoginPassword({ phone: '13800000001', password })
  const failures: [() => () => void, object, string][] = [
    [() => () => {}, { kind: 'refused', code: 1001 }, '手机号或密码错误'],
    [() => server.switches.fail('/api', { status: 404 }), { kind: 'status', code: 404 }, '请求的内容不存在'],
    [
      () => server.switches.fail('/api', { status: 502 }),
      { kind: 'status', code: 502 },
      '服务器开小差了，请稍后重试',
    ],
    [() => server.switches.fail('/api', { status: 201 }), { kind: 'status', code: 201 }, '请求失败'],
    [
      () => server.switches.fail('/api', { status: 200 }),
      { kind: 'unreadable', code: 0 },
      '请求出错，请稍后重试',
    ],
    [() => server.switches.cut('/api'), { kind: 'unreachable', code: 3 }, '网络连接失败，请检查网络'],
  ]
  for (const [arrange, failure, text] of failures) {
    const undo = arrange()
    await expect(signIn('wrong1')).rejects.toMatchObject({ ...failure, message: text })
    expect(toast.mock.calls).toEqual([[text]])
    toast.mockClear()
    undo()
  }
})

it('sends a POST without a body, too', async () => {
  const { token } = await Apis.userLoginPassword({ phone: '13800000001', password: 'abc123' })
  Http.changeAuth(token)
  await Apis.userLoginLogout()
  await expect(Apis.userLoginLogout()).rejects.toMatchObject({ code: 401 })
})

it('tells the phone the time', async () => {
  server.world.clock.move(3600_000)
  await Apis.userLoginSmsCode({ phone: '13800000001' })
  expect(Math.abs(serverTime.now - server.world.clock.now())).toBeLessThan(2000)
})

it('sends nothing while there is no network', async () => {
  vi.spyOn(globalThis, 'fetch')
  connectivity.type = 'none'
  await expect(Apis.userLoginSmsCode({ phone: '13800000001' })).rejects.toMatchObject({ kind: 'unreachable' })
  expect(feedback.shown?.text).toBe('网络错误')
  expect(fetch).not.toHaveBeenCalled()
})

it('covers the screen until the answer is there', async () => {
  const release = server.switches.hold('/api')
  const answer = Apis.userLoginSmsCode({ phone: '13800000001' })
  await vi.waitFor(() => expect(feedback.shown).toEqual({ kind: 'loading', text: '加载中' }))
  release()
  expect(await answer).toBe(true)
  expect(feedback.shown).toBe(null)
})

it('says nothing of a request that was given up', async () => {
  const toast = vi.spyOn(feedback, 'toast')
  server.switches.hold('/api')
  const page = new AbortController()
  const answer = Apis.userLoginSmsCode({ phone: '13800000001' }, { signal: page.signal })
  page.abort()
  await expect(answer).rejects.toMatchObject({ kind: 'cancelled' })
  expect(toast).not.toHaveBeenCalled()
})

it('saves once what a form sends again for want of an answer, and again what somebody wants twice', async () => {
  const signIn = () => Http.changeAuth(server.world.sessions.start('1001').token)
  const save = (form: object, content: string) => Apis.userFeedback({ content }, { form }).catch(() => {})
  const saved = () => server.world.feedback.of('1001').map(({ content }) => content)
  const form = {}
  signIn()
  server.switches.lose('/api', { times: 1 })
  await save(form, '一')
  const { fetch } = globalThis
  vi.spyOn(globalThis, 'fetch').mockImplementationOnce(async (...asked) => {
    await fetch(...asked)
    return new Response('Gateway Timeout', { status: 504 })
  })
  await save(form, '一')
  signIn()
  await save(form, '一')
  expect(saved()).toEqual(['一'])
  await save(form, '一')
  expect(saved()).toEqual(['一', '一'])

  server.switches.lose('/api', { times: 1 })
  await save(form, '二')
  await save(form, '三')
  await save({}, '三')
  expect(saved().toSorted()).toEqual(['一', '一', '三', '三', '二'])
})

/** Answers as the operator's servers may, and the local one doesn't: with cache headers and in pieces. */
const elsewhere = fastify({ forceCloseConnections: true })
let status = 200
let asked = 0
elsewhere.get('/api/cached', ({ headers }, reply) => {
  asked++
  reply.code(status).header('etag', '"1"')
  return { code: 1000, data: `for ${headers.authorization}` }
})
elsewhere.get('/api/key', async ({ headers }) => ({ code: 1000, data: headers['idempotency-key'] }))
elsewhere.get('/api/time', async ({ query }, reply) => {
  const { took = 0, age = 0 } = query as Record<string, number>
  const now = Date.now()
  reply.headers({ date: new Date(now - age * 1000).toUTCString(), age })
  vi.spyOn(Date, 'now').mockReturnValue(now + took * 1000)
  return { code: 1000 }
})
elsewhere.post('/api/stream', ({ body }, reply) => {
  const pieces = body as string[]
  reply.type('text/event-stream').send(
    new ReadableStream({
      async start(stream) {
        for (const piece of pieces) {
          stream.enqueue(Buffer.from(piece, 'latin1'))
          await new Promise((resolve) => setTimeout(resolve, 5))
        }
        stream.close()
      },
    }),
  )
})
elsewhere.all('/api/page', (_, reply) => reply.type('text/html; charset=utf-8').send('<p>data: 1</p>'))
elsewhere.all('/api/busy', (_, reply) => reply.code(429).send('later'))
let address = ''
beforeAll(async () => {
  address = await elsewhere.listen({ host: '127.0.0.1', port: 0 })
})
afterAll(() => elsewhere.close())
const goElsewhere = () => vi.spyOn(settings, 'apiUrl', 'get').mockReturnValue(`${address}/api`)

const cached = (options: RequestOptions = {}) => Http.request('GET', '/cached', options, ({ data }) => data)

it('shows an older answer when the server fails, but never another user’s, and never in place of a refusal', async () => {
  goElsewhere()
  Http.changeAuth('ming')
  expect(await cached()).toBe('for ming')
  status = 500
  expect(await cached()).toBe('for ming')
  await expect(cached({ cache: false })).rejects.toMatchObject({ code: 500 })
  Http.changeAuth('hong')
  await expect(cached()).rejects.toMatchObject({ code: 500 })
  Http.changeAuth('ming')
  expect(await cached()).toBe('for ming')
  status = 401
  await expect(cached()).rejects.toMatchObject({ code: 401 })
  expect(asked).toBe(6)
})

it('gives each request that changes something a name of its own, also a GET', async () => {
  goElsewhere()
  const keyOf = (options: RequestOptions) => Http.request('GET', '/key', options, ({ data }) => data)
  const [read, refund, next] = [await keyOf({}), await keyOf({ cache: false }), await keyOf({ cache: false })]
  expect([read, refund, next]).toEqual([undefined, expect.any(String), expect.any(String)])
  expect(next).not.toBe(refund)
})

it.each([{ took: 10 }, { age: 10 }])('learns the time from no answer that is old: %o', async (query) => {
  goElsewhere()
  serverTime.learn(Date.now())
  await Http.request('GET', '/time', { query, cache: false }, () => {})
  expect(Math.abs(serverTime.now - Date.now())).toBeLessThan(2000)
})

const collect = async (stream: AsyncGenerator<ServerEvent>) => {
  const events: string[] = []
  for await (const { name, data } of stream) events.push(`${name}: ${data}`)
  return events
}

it.each([
  [
    ['data: 1\n\nda', 'ta: 2\n', '\ndata: 3\n'],
    ['unknown: 1', 'unknown: 2', 'unknown: 3'],
  ],
  [['data: \xe4\xbd', '\xa0\n\n'], ['unknown: 你']],
  [['event: a\r\ndata:b\r\n\r\n'], ['a: b']],
  [['event: a\nevent:b\ndata: 1\nid: 7\ndata:\ndata: 2\n\n'], ['b: 1\n\n2']],
  [[': still here\n\nevent: a\n\n'], []],
])('reads the event stream %j', async (pieces, events) => {
  goElsewhere()
  expect(await collect(Http.stream('POST', '/stream', { data: pieces }))).toEqual(events)
})

it('ends an event stream with its failure, without a toast', async () => {
  goElsewhere()
  const toast = vi.spyOn(feedback, 'toast')
  await expect(collect(Http.stream('POST', '/busy'))).rejects.toThrow('SSE请求失败(429): later')
  await expect(collect(Http.stream('GET', '/busy'))).rejects.toThrow('SSE GET请求失败(429)')
  await expect(collect(Http.stream('POST', '/page'))).rejects.toMatchObject({ kind: 'unreadable' })
  await expect(collect(Http.stream('POST', '/stream', { data: ['\xff\xff'] }))).rejects.toMatchObject({
    kind: 'unreachable',
  })
  expect(toast).not.toHaveBeenCalled()
})

it('stops reading a stream that nobody listens to any more', async () => {
  goElsewhere()
  const page = new AbortController()
  const stream = Http.stream('POST', '/stream', {
    data: ['data: 1\n\n', ...Array(1000).fill('data: 2\n\n')],
    signal: page.signal,
  })
  expect((await stream.next()).value.data).toBe('1')
  page.abort()
  await expect(collect(stream)).rejects.toMatchObject({ kind: 'cancelled' })
})
