import * as z from 'zod/mini'
import { type CallOptions, Http } from './Http'
import { HttpFailure } from './HttpFailure'

/** One endpoint of the catalogue. What a row doesn't say is off. */
interface Row<Args, Data> {
  /** Its arguments travel in the address … */
  query?: Args
  /** … or in the body. */
  body?: Args
  /** Reads the answer's `data`. Without it nobody can use the data before having read it. */
  data?: z.ZodMiniType<Data>
  /** Reads the whole answer instead, where its message matters beside the data. */
  answer?: z.ZodMiniType<Data>
  /** Needs no account: a 401 is a failure like any other. */
  open?: true
  /** Covers the screen while it runs. Callers may ask for it, or decline, by their own `loading`. */
  loading?: true
  /** For a GET that changes, pays or polls. */
  cache?: false
  /** Done only if `data` is true; else the answer's message says why not. */
  confirms?: true
}

type Call<Args, Data> = [Args] extends [void]
  ? (options?: CallOptions) => Promise<Data>
  : (args: Args, options?: CallOptions) => Promise<Data>

/** The type of a row's arguments. */
export const of = /*#__NO_SIDE_EFFECTS__*/ <Args>() => true as Args

/*#__NO_SIDE_EFFECTS__*/
export function get<Args = void, Data = unknown>(path: string, row: Row<Args, Data> = {}) {
  return endpoint('GET', path, row)
}

/*#__NO_SIDE_EFFECTS__*/
export function post<Args = void, Data = unknown>(path: string, row: Row<Args, Data> = {}) {
  return endpoint('POST', path, row)
}

/*#__NO_SIDE_EFFECTS__*/
function endpoint<Args, Data>(method: 'GET' | 'POST', path: string, row: Row<Args, Data>) {
  const { query, body, data: schema, answer: wholeSchema, open, loading, cache, confirms } = row
  const call = (args: Args, options?: CallOptions) =>
    Http.request(
      method,
      path,
      {
        loading,
        renew: !open,
        cache,
        ...(query && { query: args as object }),
        ...(body && { data: args }),
        ...options,
      },
      (answer) => {
        if (confirms && answer.data !== true) throw HttpFailure.refused(answer)
        if (wholeSchema) return z.parse(wholeSchema, answer)
        return schema ? z.parse(schema, answer.data) : answer.data
      },
    )
  return (query || body ? call : (options?: CallOptions) => call(undefined as Args, options)) as Call<
    Args,
    Data
  >
}
