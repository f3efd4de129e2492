import type { TextAnswer } from '@/platform/files/fetchText'
import { serverTime } from '@/platform/time/serverTime'
import { HttpFailure } from './HttpFailure'

interface Kept {
  answer: TextAnswer
  at: number
  freshUntil: number
}

const KEPT_AT_LONGEST_MS = 7 * 24 * 60 * 60 * 1000
const MAX_ANSWERS = 200

/**
 * Keeps answers in memory for as long as their headers allow (RFC 9111). While an answer is fresh, no request is
 * sent. After that the server is asked whether the answer is still right. If the server fails, the old answer is
 * used.
 */
export class AnswerCache {
  private readonly kept = new Map<string, Kept>()

  async get(
    key: string,
    ask: (conditions: Record<string, string>) => Promise<TextAnswer>,
  ): Promise<TextAnswer> {
    const older = this.find(key)
    if (!older) return this.keep(key, await ask({}))
    if (Date.now() < older.freshUntil) return older.answer
    try {
      const answer = await ask(conditionsOf(older.answer.headers))
      if (answer.status === 500) return older.answer
      return this.keep(key, answer.status === 304 ? confirmed(older.answer, answer) : answer)
    } catch (error) {
      if (error instanceof HttpFailure && error.kind === 'unreachable') return older.answer
      throw error
    }
  }

  private find(key: string): Kept | undefined {
    const kept = this.kept.get(key)
    return kept && Date.now() - kept.at < KEPT_AT_LONGEST_MS ? kept : undefined
  }

  private keep(key: string, answer: TextAnswer): TextAnswer {
    this.kept.delete(key)
    const freshMs = answer.status === 200 ? freshness(answer.headers) : null
    if (freshMs === null) return answer
    // The cache is full: the answer that was stored longest ago is dropped.
    if (this.kept.size === MAX_ANSWERS) this.kept.delete(this.kept.keys().next().value!)
    this.kept.set(key, { answer, at: Date.now(), freshUntil: Date.now() + freshMs })
    return answer
  }
}

/** How many ms an answer stays fresh; null if it mustn't be kept. */
function freshness(headers: Headers): number | null {
  // A page in place of the answer, from a web server whose API is away or a network that wants a login first.
  if (headers.get('content-type')?.startsWith('text/html')) return null
  const control = headers.get('cache-control') ?? ''
  if (control.includes('no-store')) return null
  const maxAge = /\bmax-age=(\d+)/.exec(control)
  const expires = headers.get('expires')
  if (!maxAge && !expires && !headers.has('etag') && !headers.has('last-modified')) return null
  if (control.includes('no-cache')) return 0
  if (maxAge) return (Number(maxAge[1]) - Number(headers.get('age'))) * 1000
  // An `Expires` header that isn't a date means that the answer has expired.
  return expires ? Date.parse(expires) - serverTime.now || 0 : 0
}

function conditionsOf(headers: Headers): Record<string, string> {
  const etag = headers.get('etag')
  const modified = headers.get('last-modified')
  return { ...(etag && { 'If-None-Match': etag }), ...(modified && { 'If-Modified-Since': modified }) }
}

/**
 * The kept answer with the headers of the server's new answer, after the server has said that nothing has changed
 * (304).
 */
function confirmed({ status, text, headers: older }: TextAnswer, { headers: newer }: TextAnswer): TextAnswer {
  const headers = new Headers(older)
  for (const [name, value] of newer) headers.set(name, value)
  return { status, text, headers }
}
