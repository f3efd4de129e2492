import { Readable } from 'node:stream'
import { readJson } from '@/api/readJson'
import { writeJson } from '@/api/writeJson'
import { ImError } from '@/platform/im_engine/ImError'
import type { Door } from '../startServer'
import { Refusal } from '../world/Refusal'
import { BrokenOff, type StreamEvent } from '../world/StreamEvent'
import { DoneRequests } from './DoneRequests'
import { Answer, type Route, type Telling, Unauthorized } from './route'

/** Answers with the envelope, and 200 unless the token is bad; or with a stream of events. */
export const serve =
  (routes: Route[]): Door =>
  (app, local) => {
    const done = new DoneRequests()
    app.setReplySerializer(toJson)
    // Every body is read as JSON, whatever its header says: browsers send a header even without a body.
    app.removeAllContentTypeParsers()
    app.addContentTypeParser('*', { parseAs: 'string' }, async (_: unknown, body: string) => readBody(body))

    for (const { address, run } of routes) {
      const [method = '', path] = address.split(' ')
      app.route({
        method,
        url: `/api${path}`,
        async handler({ url, headers, query, body, params, protocol, host }, reply) {
          const { authorization: token = '', 'idempotency-key': id } = headers
          const work = () =>
            run({
              world: local.world,
              token,
              origin: `${protocol}://${host}`,
              lastEventId: Number(headers['last-event-id']) || undefined,
              input: Array.isArray(body) ? body : { ...Object(query), ...Object(body), ...Object(params) },
            })
          // The id alone says nothing: what was done for a user is for nobody else.
          const session = id && local.world.sessions.byToken(token)
          const data = await (session ? done.once(`${session.userId} ${address} ${id}`, work) : work())
          if (isTelling(data)) {
            const caller = new AbortController()
            reply.raw.once('close', () => caller.abort())
            return reply.type('text/event-stream').send(await begun(data(caller.signal), caller.signal))
          }
          const answer = data instanceof Answer ? data : new Answer(data, '成功')
          return envelope(1000, answer.message, local.switches.changed(url, answer.data))
        },
      })
    }

    app.setErrorHandler((error, _, reply) => {
      if (error instanceof BrokenOff) {
        // Browsers ask again by themselves if a connection ends before its answer has begun.
        const { raw } = reply.hijack()
        raw.writeHead(200, { 'Content-Type': 'text/event-stream' })
        return void raw.write(':\n\n', () => raw.destroy())
      }
      if (error instanceof Refusal) return envelope(error.code, error.message)
      if (error instanceof ImError) return envelope(1001, '操作失败，请重试')
      if (error instanceof Unauthorized) return reply.code(401).send(envelope(401, '请先登录'))
      const status = (error as { statusCode?: number }).statusCode ?? 500
      if (status === 500) console.error(error)
      return reply.code(status).send(envelope(status, '服务器错误'))
    })
  }

export const envelope = (code: number, message: string, data: unknown = null) => ({ code, message, data })

function readBody(body: string): unknown {
  try {
    return body ? readJson(body) : undefined
  } catch {
    throw new Refusal('请求格式错误', 1002)
  }
}

const isTelling = (data: unknown): data is Telling => typeof data === 'function'

/** Waits for the first event: what fails before it is answered like any other request. */
async function begun(events: AsyncGenerator<StreamEvent>, signal: AbortSignal): Promise<Readable> {
  const first = await events.next()
  const written = async function* () {
    if (first.done) return
    yield textOf(first.value)
    try {
      for await (const event of events) yield textOf(event)
    } catch (error) {
      // If the caller has gone, work that waits with their signal fails: that is no error.
      if (!signal.aborted && !(error instanceof BrokenOff)) console.error(error)
      throw error
    }
  }
  return Readable.from(written())
}

function textOf({ eventId, ...event }: StreamEvent) {
  const place = eventId ? `id: ${eventId}\n` : ''
  return `${place}event: ${event.type}\ndata: ${toJson(event)}\n\n`
}

/** Operators' servers write null for what they don't have, and so does this one. */
const toJson = (answer: unknown) => writeJson(answer, (value) => value ?? null)
