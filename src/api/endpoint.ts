import * as z from 'zod/mini'
import { type CallOptions, Http, type RequestOptions } from './Http'
import { HttpFailure } from './HttpFailure'
import type { ServerEvent } from './serverEvents'

/** What an endpoint is asked with. */
interface Asks<Args> {
  /** The type of the arguments that go into the address … */
  query?: Args
  /** … or of those that go into the body. */
  body?: Args
  /** What is written there, if not just them. */
  written?: (args: Args) => unknown
}

/** One endpoint of the catalogue. What a row doesn't say is off. */
interface Row<Args, Data> extends Asks<Args> {
  /** The schema of the answer's `data`. Without one `data` has the type `unknown`, and the caller has to read it. */
  data?: z.ZodMiniType<Data>
  /** The schema of the whole answer, for callers that need its message beside the data. */
  answer?: z.ZodMiniType<Data>
  /**
   * The endpoint needs no login: no new token is fetched for it, and the server takes a user whose token has run out
   * for a guest.
   */
  open?: true
  /** Covers the screen until the answer is there. A caller can change that with its own `loading`. */
  loading?: true
  /** False for a GET that changes something, pays or polls: it must reach the server each time. */
  cache?: false
  /** Reads from `data` whether it was done. If it wasn't, the call fails with the answer's message. */
  confirms?: (data: unknown) => boolean
}

/** The id comes first if the path has a place for it, then the row's arguments if it has any. */
type Given<Path extends string, Args, Options> = [
  ...(Path extends `${string}/:${string}` ? [id: string | number] : []),
  ...([Args] extends [void] ? [] : [args: Args]),
  options?: Options,
]

type StreamOptions = Pick<RequestOptions, 'signal' | 'lastEventId'>

/** The type of a row's arguments. */
export const of = /*#__NO_SIDE_EFFECTS__*/ <Args>() => true as Args

/*#__NO_SIDE_EFFECTS__*/
export function get<Path extends string, Args = void, Data = unknown>(path: Path, row: Row<Args, Data> = {}) {
  return endpoint('GET', path, row)
}

/*#__NO_SIDE_EFFECTS__*/
export function post<Path extends string, Args = void, Data = unknown>(
  path: Path,
  row: Row<Args, Data> = {},
) {
  return endpoint('POST', path, row)
}

/*#__NO_SIDE_EFFECTS__*/
export function put<Path extends string, Args = void, Data = unknown>(path: Path, row: Row<Args, Data> = {}) {
  return endpoint('PUT', path, row)
}

/*#__NO_SIDE_EFFECTS__*/
export function del<Path extends string, Args = void, Data = unknown>(path: Path, row: Row<Args, Data> = {}) {
  return endpoint('DELETE', path, row)
}

/**
 * An endpoint that goes on answering, event by event: `for await (const event of Apis.agentChat(turn, { signal }))`.
 * Its failures are raised where the events are read, and never shown.
 */
/*#__NO_SIDE_EFFECTS__*/
export function stream<Path extends string, Event, Args = void>(
  method: 'GET' | 'POST',
  path: Path,
  { event: read, ...row }: Asks<Args> & { event: (event: ServerEvent) => Event },
) {
  return async function* (...given: Given<Path, Args, StreamOptions>): AsyncGenerator<Event> {
    for await (const event of Http.stream(method, path, requestOf(path, row, given))) yield read(event)
  }
}

/*#__NO_SIDE_EFFECTS__*/
function endpoint<Path extends string, Args, Data>(
  method: 'GET' | 'POST' | 'PUT' | 'DELETE',
  path: Path,
  row: Row<Args, Data>,
) {
  const { data: schema, answer: wholeSchema, open, loading, cache, confirms } = row
  return (...given: Given<Path, Args, CallOptions>): Promise<Data> =>
    Http.request(method, path, { loading, renew: !open, cache, ...requestOf(path, row, given) }, (answer) => {
      if (confirms?.(answer.data) === false) throw HttpFailure.refused(answer)
      if (wholeSchema) return z.parse(wholeSchema, answer)
      return schema ? z.parse(schema, answer.data) : (answer.data as Data)
    })
}

function requestOf<Args>(path: string, row: Asks<Args>, given: unknown[]): RequestOptions {
  const { query, body, written = (args) => args } = row
  const rest = [...given]
  return {
    ...(path.includes('/:') && { id: rest.shift() as string }),
    ...(query !== undefined && { query: rest.shift() as object }),
    ...(body !== undefined && { data: written(rest.shift() as Args) }),
    ...(rest[0] as CallOptions | undefined),
  }
}
