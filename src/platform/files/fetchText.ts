import { unlessStalled } from './unlessStalled'

/** An answer that has come whole, whatever its status. */
export interface TextAnswer {
  status: number
  headers: Headers
  text: string
}

interface Options extends Omit<RequestInit, 'signal'> {
  signal?: AbortSignal
  /** The request fails after so many ms. */
  timeoutMs: number
}

export const fetchText = (url: string, { signal, timeoutMs, ...request }: Options): Promise<TextAnswer> =>
  unlessStalled({ signal, idleMs: timeoutMs }, async (end) => {
    const answer = await fetch(url, { ...request, signal: end })
    return { status: answer.status, headers: answer.headers, text: await answer.text() }
  })
