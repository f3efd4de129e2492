import * as z from 'zod/mini'
import { toast } from '@/design/overlay/feedback'
import { whileLoading } from '@/design/overlay/whileLoading'
import { connectivity } from '@/platform/connectivity/connectivity'
import { uuid } from '@/platform/device/uuid'
import { fetchText, type TextAnswer } from '@/platform/files/fetchText'
import { serverTime } from '@/platform/time/serverTime'
import { settings } from '@/settings'
import { Answer, SUCCESS } from './Answer'
import { AnswerCache } from './AnswerCache'
import { HttpFailure } from './HttpFailure'
import { readJson } from './readJson'
import { type ServerEvent, serverEvents } from './serverEvents'
import { writeJson } from './writeJson'

const TIMEOUT_MS = 60_000
/** The longest silence between two pieces of an event stream. */
const STREAM_SILENCE_MS = 600_000

/**
 * Gets a new token when the server refuses the old one (HTTP 401). Answers the token to repeat the request with, or
 * null to let the request fail.
 */
type Renew = (refusedToken: string) => Promise<string | null>

export interface CallOptions {
  /** Covers the screen with the loading indicator until the answer is there. */
  loading?: boolean
  signal?: AbortSignal
  /** For work in the background that nobody waits for: failures are raised but not shown. */
  quiet?: boolean
  /** False: no new token is fetched after a 401, and the request fails. */
  renew?: boolean
  /**
   * The form that is saved by it. Its answer may be lost after the server has done what was asked: when the form sends
   * the same again, the server knows it.
   */
  form?: object
}

export interface RequestOptions extends CallOptions {
  /** What takes the place of the name in a path such as "/order/:id". */
  id?: string | number
  query?: object
  data?: unknown
  /** False for a GET that changes something, pays or polls: an old answer would hide what really happened. */
  cache?: boolean
  /** The id of the last event of a stream that broke off. The new stream begins after that event. */
  lastEventId?: string
}

const STREAM_HEADERS = { Accept: 'text/event-stream', 'Cache-Control': 'no-cache' }

type Method = 'GET' | 'POST' | 'PUT' | 'DELETE'

interface Sent extends Omit<RequestInit, 'signal'> {
  method: Method
  headers: { Authorization: string }
}

/** The one client of the operator's API. It tells the user of every failure, then raises it as `HttpFailure`. */
class HttpClient {
  private token = ''
  private renew?: Renew
  private readonly headers = { version: settings.appVersion, loginType: '3', platform: 'Android' }
  private readonly answers = new AnswerCache()
  /** What each form has sent and got no answer to yet, and by which id. */
  private readonly unanswered = new WeakMap<object, { asked: string; id: string }>()

  /**
   * Sets the token that all later requests carry, also after signing out. null keeps the present token. `renew` gets
   * a new token when the server refuses this one.
   */
  changeAuth(token: string | null, renew?: Renew) {
    this.token = token ?? this.token
    this.renew = renew
  }

  /** Sends a request and reads its answer with `read`; what `read` throws makes the answer unreadable. */
  request<T>(
    method: Method,
    path: string,
    { loading, ...options }: RequestOptions,
    read: (answer: Answer) => T,
  ): Promise<T> {
    const answered = () => this.answered(method, path, options, read)
    return loading ? whileLoading(answered) : answered()
  }

  private async answered<T>(
    method: Method,
    path: string,
    { quiet, ...options }: RequestOptions,
    read: (answer: Answer) => T,
  ): Promise<T> {
    try {
      // Without a network nothing is sent. The browser might send the request later, and place an order that the user
      // believes has failed.
      if (!connectivity.isOnline) throw new HttpFailure('unreachable', 3, '网络错误')
      const { status, text } = await this.send(method, path, options, (url, sent) =>
        this.ask(url, sent, options),
      )
      if (status > 299) throw HttpFailure.of('status', status)
      const isAgent = path.startsWith('/app/agent/')
      if (status !== 200 && !isAgent) throw new HttpFailure('status', status, '请求失败')
      const answer = isAgent ? agentAnswerIn(text) : answerIn(text)
      // Whoever sends the same after an answer wants it once more.
      if (options.form) this.unanswered.delete(options.form)
      return read(successOf(answer))
    } catch (error) {
      const failure = failureOf(error)
      if (!quiet && failure.kind !== 'cancelled') toast(failure.message)
      throw failure
    }
  }

  /** The events of a stream, as they come, until it ends or nobody listens. Its failures are raised, never shown. */
  async *stream(
    method: 'GET' | 'POST',
    path: string,
    options: RequestOptions = {},
  ): AsyncGenerator<ServerEvent> {
    const life = new AbortController()
    const end = () => life.abort()
    if (options.signal?.aborted) end()
    options.signal?.addEventListener('abort', end)
    let silence = setTimeout(end, STREAM_SILENCE_MS)
    const waitAnew = () => {
      clearTimeout(silence)
      silence = setTimeout(end, STREAM_SILENCE_MS)
    }
    try {
      const answer = await this.send(method, path, { ...options, headers: STREAM_HEADERS }, (url, sent) =>
        fetch(url, { ...sent, signal: life.signal }),
      )
      if (!answer.ok) throw await streamRefusal(answer, method)
      const type = answer.headers.get('content-type') ?? ''
      // The page of a network that wants a login first, or the application's own from a server that knows no such path.
      if (type.startsWith('text/html')) throw HttpFailure.of('unreadable', 0)
      // What fails before its first event is answered like any other request.
      if (type.startsWith('application/json')) successOf(answerIn(await answer.text()))
      else yield* serverEvents(answer.body!, waitAnew)
    } catch (error) {
      if (options.signal?.aborted) throw HttpFailure.of('cancelled', 1)
      if (life.signal.aborted) throw HttpFailure.of('unreachable', 6)
      throw error instanceof HttpFailure ? error : HttpFailure.of('unreachable', 3)
    } finally {
      clearTimeout(silence)
      options.signal?.removeEventListener('abort', end)
      end()
    }
  }

  /** Sends the request, and sends it again with a new token if the first one had run out. */
  private async send<Answered extends { status: number }>(
    method: Method,
    path: string,
    {
      id,
      query,
      data,
      cache,
      renew: mayRenew,
      form,
      lastEventId,
      headers,
    }: RequestOptions & { headers?: object },
    exchange: (url: string, sent: Sent) => Promise<Answered>,
  ): Promise<Answered> {
    const { token, renew } = this
    const url = addressOf(path, id, query)
    const body = data === undefined ? data : writeJson(data)
    const requestId = this.idOf(`${url} ${body}`, form)
    const sendWith = (Authorization: string) =>
      exchange(url, {
        method,
        headers: {
          ...this.headers,
          ...headers,
          Authorization,
          ...(data !== undefined && { 'Content-Type': 'application/json' }),
          ...(lastEventId && { 'Last-Event-ID': lastEventId }),
          // Browsers send a request again, on their own, when a connection that they have used before dies without an
          // answer. By this a server knows that it has done already what is asked.
          ...((method !== 'GET' || cache === false) && { 'Idempotency-Key': requestId }),
        },
        body,
        // Only our own cache keeps answers: the browser's doesn't know whose they are.
        cache: 'no-store',
      })
    const answer = await sendWith(token)
    const renewed = answer.status === 401 && mayRenew !== false ? await renew?.(token) : null
    return renewed ? sendWith(renewed) : answer
  }

  private idOf(asked: string, form?: object): string {
    const known = form && this.unanswered.get(form)
    const id = known?.asked === asked ? known.id : uuid()
    if (form) this.unanswered.set(form, { asked, id })
    return id
  }

  private ask(url: string, sent: Sent, { cache, signal }: RequestOptions): Promise<TextAnswer> {
    if (sent.method !== 'GET' || cache === false) return answerTo(url, sent, signal)
    // An answer belongs to whoever asked: after a change of account nobody sees the other's.
    return this.answers.get(`${sent.headers.Authorization} ${url}`, (conditions) =>
      answerTo(url, { ...sent, headers: { ...sent.headers, ...conditions } }, signal),
    )
  }
}

async function answerTo(url: string, sent: Sent, signal?: AbortSignal): Promise<TextAnswer> {
  const askedAt = Date.now()
  try {
    const answer = await fetchText(url, { ...sent, signal, timeoutMs: TIMEOUT_MS })
    const { headers } = answer
    // A cache on the way says how old the answer is.
    serverTime.learn(Date.parse(headers.get('date') ?? '') + Number(headers.get('age')) * 1000, askedAt)
    return answer
  } catch (error) {
    if (signal?.aborted) throw HttpFailure.of('cancelled', 1)
    // `fetch` throws a `TypeError` if the server can't be reached. Any other error means that we waited too long.
    throw HttpFailure.of('unreachable', error instanceof TypeError ? 3 : 6)
  }
}

function addressOf(path: string, id?: string | number, query: object = {}): string {
  const filled = id === undefined ? path : path.replace(/:\w+/, () => segment(String(id)))
  const given = Object.entries(query).filter(([, value]) => value !== undefined && value !== null)
  return settings.apiUrl + filled + (given.length ? `?${new URLSearchParams(given)}` : '')
}

/** An id may come from a message or a link: a text such as "../pay" mustn't lead to another endpoint. */
function segment(id: string): string {
  if (/^\.{0,2}$/.test(id)) throw HttpFailure.of('status', 400)
  return encodeURIComponent(id)
}

const answerIn = (text: string): Answer => z.parse(Answer, readJson(text))

/** The agent has a service of its own: it may say by any status that it is done, without a word, and by more codes. */
function agentAnswerIn(text: string): Answer {
  const answer = z.parse(Answer, { code: SUCCESS, ...Object(text && readJson(text)) })
  return [0, 200].includes(answer.code) ? { ...answer, code: SUCCESS } : answer
}

function successOf(answer: Answer): Answer {
  if (answer.code !== SUCCESS) throw HttpFailure.refused(answer)
  return answer
}

function failureOf(error: unknown): HttpFailure {
  if (error instanceof HttpFailure) return error
  console.error('An answer that can’t be read:', error)
  return HttpFailure.of('unreadable', 0)
}

async function streamRefusal(answer: Response, method: Method): Promise<HttpFailure> {
  const { status } = answer
  if (method === 'GET') return new HttpFailure('status', status, `SSE GET请求失败(${status})`)
  const body = await answer.text().catch(() => '')
  return new HttpFailure('status', status, `SSE请求失败(${status}): ${body}`)
}

export const Http = new HttpClient()
