import axios, { type AxiosError, isAxiosError } from 'axios'
import { setupCache } from 'axios-cache-interceptor'
import * as z from 'zod/mini'
import { connectivity } from '@/platform/connectivity/connectivity'
import { settings } from '@/settings'
import { Helper } from '@/x_app_design/overlay/Helper'
import { HttpFailure } from './HttpFailure'
import { ResultDto, SUCCESS } from './ResultDto'
import { readJson } from './readJson'
import { StatusCode } from './StatusCode'
import { type ServerEvent, serverEvents } from './serverEvents'

const TIMEOUT_MS = 60_000
/** The longest silence between two pieces of an event stream. */
const STREAM_SILENCE_MS = 600_000

/**
 * The road to take when the server no longer knows the token (HTTP 401). Answers the token to repeat the request
 * with, or null to let it fail.
 */
export type Renew = (refusedToken: string) => Promise<string | null>

export interface CallOptions {
  /** Covers the screen with the loading indicator until the answer is there. */
  loading?: boolean
  signal?: AbortSignal
  /** For work in the background that nobody waits for: failures are raised but not shown. */
  quiet?: boolean
  /** Off: a 401 is a failure like any other. */
  renew?: boolean
}

export interface RequestOptions extends CallOptions {
  /** What takes the place of the name in a path such as "/order/:id". */
  id?: string | number
  query?: object
  data?: unknown
  /** Off for a GET that changes, pays or polls: an old answer would hide what really happened. */
  cache?: boolean
  /** Of a stream that broke off: this one goes on after it. */
  lastEventId?: string
}

const STREAM_HEADERS = { Accept: 'text/event-stream', 'Cache-Control': 'no-cache' }

type Method = 'GET' | 'POST' | 'PUT' | 'DELETE'

/** The one client of the operator's API. It tells the user of every failure, then raises it as `HttpFailure`. */
class HttpClient {
  private token = ''
  private renew?: Renew
  private readonly headers = { version: settings.appVersion, loginType: '3', platform: 'Android' }

  private readonly client = setupCache(
    axios.create({
      adapter: 'fetch',
      timeout: TIMEOUT_MS,
      responseType: 'text',
      transformResponse: (text) => text,
      // Only the cache below keeps answers: the browser's own doesn't know whose they are.
      fetchOptions: { cache: 'no-store' },
    }),
    {
      interpretHeader: true,
      ttl: 0,
      staleIfError: (answer) => !answer || answer.status === 500,
      // An answer belongs to whoever asked: after a change of account nobody sees the other's.
      generateKey: ({ method, url, params, headers }) =>
        JSON.stringify([method, url, params, headers?.Authorization]),
      cacheTakeover: false,
    },
  )

  get(path: string, options: RequestOptions = {}) {
    return this.request('GET', path, options, (answer) => answer)
  }

  post(path: string, options: RequestOptions = {}) {
    return this.request('POST', path, options, (answer) => answer)
  }

  put(path: string, options: RequestOptions = {}) {
    return this.request('PUT', path, options, (answer) => answer)
  }

  delete(path: string, options: RequestOptions = {}) {
    return this.request('DELETE', path, options, (answer) => answer)
  }

  /**
   * Every later request carries this token, also after signing out, until the next one is set; null leaves it.
   * `renew` is the road that they take when it is refused.
   */
  changeAuth(token: string | null, renew?: Renew) {
    this.token = token ?? this.token
    this.renew = renew
  }

  /** Sends a request and reads its answer with `read`; what `read` throws makes the answer unreadable. */
  async request<T>(
    method: Method,
    path: string,
    { loading, quiet, ...options }: RequestOptions,
    read: (answer: ResultDto) => T,
  ): Promise<T> {
    let endLoading: (() => void) | undefined
    try {
      // Asked first: a request sent all the same could place an order that the user takes for failed.
      if (!connectivity.isOnline) throw new HttpFailure('unreachable', 3, '网络错误')
      if (loading) endLoading = Helper.showLoading()
      const { status, data } = await this.send<string>(method, path, options)
      if (status !== 200) throw new HttpFailure('status', status, '请求失败')
      return read(successIn(data))
    } catch (error) {
      const failure = failureOf(error)
      if (!quiet && failure.kind !== 'cancelled') Helper.toast(failure.message)
      throw failure
    } finally {
      endLoading?.()
    }
  }

  /** The events of a stream, as they come, until it ends or nobody listens. Its failures are raised, never shown. */
  ssePost(path: string, options: RequestOptions = {}) {
    return this.stream('POST', path, options)
  }

  sseGet(path: string, options: RequestOptions = {}) {
    return this.stream('GET', path, options)
  }

  private async *stream(
    method: 'GET' | 'POST',
    path: string,
    options: RequestOptions,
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
      const { data, headers } = await this.send<ReadableStream<Uint8Array<ArrayBuffer>>>(method, path, {
        ...options,
        signal: life.signal,
        isStream: true,
      })
      // What fails before its first event is answered like any other request.
      if (String(headers['content-type']).startsWith('application/json'))
        successIn(await new Response(data).text())
      else yield* serverEvents(data, waitAnew)
    } catch (error) {
      if (options.signal?.aborted) throw new HttpFailure('cancelled', 1, StatusCode.getLabel(1))
      if (life.signal.aborted) throw new HttpFailure('unreachable', 6, StatusCode.getLabel(6))
      throw await streamFailureOf(error, method)
    } finally {
      clearTimeout(silence)
      options.signal?.removeEventListener('abort', end)
      end()
    }
  }

  /** Once, or twice when the token had run out and could be renewed. */
  private async send<Body>(
    method: Method,
    path: string,
    {
      id,
      query,
      data,
      cache,
      signal,
      renew: mayRenew,
      isStream,
      lastEventId,
    }: RequestOptions & { isStream?: boolean },
  ) {
    const { token, renew } = this
    const url = id === undefined ? path : path.replace(/:\w+/, () => segment(String(id)))
    // Without a body axios would call it a form.
    const type = { 'Content-Type': data === undefined ? false : 'application/json' }
    const sendWith = (Authorization: string) =>
      this.client.request<Body>({
        baseURL: settings.apiUrl,
        method,
        url,
        params: query,
        data,
        signal,
        headers: {
          ...this.headers,
          ...type,
          Authorization,
          ...(isStream && STREAM_HEADERS),
          ...(lastEventId && { 'Last-Event-ID': lastEventId }),
        },
        ...(isStream && { responseType: 'stream', timeout: 0 }),
        ...((isStream || cache === false) && { cache: false }),
      })
    try {
      return await sendWith(token)
    } catch (error) {
      const isRefused = isAxiosError(error) && error.response?.status === 401
      const renewed = isRefused && mayRenew !== false ? await renew?.(token) : null
      if (!renewed) throw error
      return sendWith(renewed)
    }
  }
}

/** An id may come from a message or a link: whatever it holds, it leads to no other path. */
function segment(id: string): string {
  if (/^\.{0,2}$/.test(id)) throw new HttpFailure('status', 400, StatusCode.getLabel(400))
  return encodeURIComponent(id)
}

function successIn(text: string): ResultDto {
  const answer = z.parse(ResultDto, readJson(text))
  if (answer.code !== SUCCESS) throw HttpFailure.refused(answer)
  return answer
}

function failureOf(error: unknown): HttpFailure {
  if (error instanceof HttpFailure) return error
  if (!isAxiosError(error)) {
    console.error('An answer that can’t be read:', error)
    return new HttpFailure('unreadable', 0, StatusCode.getLabel(0))
  }
  const [kind, code] = classify(error)
  return new HttpFailure(kind, code, StatusCode.getLabel(code))
}

async function streamFailureOf(error: unknown, method: 'GET' | 'POST'): Promise<HttpFailure> {
  if (error instanceof HttpFailure) return error
  // Anything else has broken the stream off while it was being read.
  if (!isAxiosError<ReadableStream>(error)) return new HttpFailure('unreachable', 3, StatusCode.getLabel(3))
  if (!error.response) return failureOf(error)
  const { status, data } = error.response
  if (method === 'GET') return new HttpFailure('status', status, `SSE GET请求失败(${status})`)
  const body = await new Response(data).text().catch(() => '')
  return new HttpFailure('status', status, `SSE请求失败(${status}): ${body}`)
}

function classify({ code, response }: AxiosError): [HttpFailure['kind'], number] {
  if (response) return ['status', response.status]
  if (code === 'ERR_CANCELED') return ['cancelled', 1]
  if (code === 'ETIMEDOUT' || code === 'ECONNABORTED') return ['unreachable', 6]
  return ['unreachable', code === 'ERR_NETWORK' ? 3 : 0]
}

export const Http = new HttpClient()
