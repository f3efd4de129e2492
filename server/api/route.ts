import * as z from 'zod/mini'
import type { Account } from '../world/accounts'
import { Refusal } from '../world/Refusal'
import type { Session } from '../world/Sessions'
import type { StreamEvent } from '../world/StreamEvent'
import type { World } from '../world/World'

/** The token is missing, unknown or expired. This is the only failure that is answered by an HTTP status. */
export class Unauthorized extends Error {}

/** What a route gives back when the answer's message matters beside its data. */
export class Answer {
  constructor(
    readonly data: unknown,
    readonly message: string,
  ) {}
}

/** Tells a caller of work as it goes on, until they have gone. */
export type Telling = (signal: AbortSignal) => AsyncGenerator<StreamEvent>

interface Caller {
  world: World
  /** Where the caller reached this server, for links that must be whole addresses. */
  origin: string
  /** The number of the last event that the caller has received, to go on with a stream that broke off. */
  lastEventId?: number
}
interface Call<Input> extends Caller {
  /** Query, body and what the path names, as one record, read by the route's schema. */
  input: Input
}
export interface SignedIn {
  user: Account
  session: Session
}
type Address = `${'GET' | 'POST' | 'PUT' | 'DELETE'} /${string}`

export interface Route {
  address: Address
  run(call: Caller & { input: unknown; token: string }): unknown
}

/**
 * A route for signed-in people. What `work` gives back is the answer's `data`. Where it is a `Telling`, each
 * object that it yields reaches the caller at once, as an event named by its `type`.
 */
export function route<S extends z.ZodMiniType>(
  address: Address,
  input: S,
  work: (call: Call<z.output<S>> & SignedIn) => unknown,
): Route {
  return {
    address,
    run({ token, input: given, ...call }) {
      return work({ ...call, ...signedIn(token, call.world), input: read(input, given) })
    },
  }
}

/**
 * A route for everybody. A caller whose token has run out counts as a guest: the answer never asks for a new token, so
 * nothing that must be kept for a person belongs here.
 */
export function openRoute<S extends z.ZodMiniType>(
  address: Address,
  input: S,
  work: (call: Call<z.output<S>> & Partial<SignedIn>) => unknown,
): Route {
  return {
    address,
    run: ({ token, input: given, ...call }) =>
      work({ ...call, ...whose(token, call.world), input: read(input, given) }),
  }
}

/** For routes that ask for nothing. */
export const nothing = z.object({})

/** The user to whom a token belongs. Throws `Unauthorized` if there is none. */
export function signedIn(token: string, world: World): SignedIn {
  const found = whose(token, world)
  if (!found) throw new Unauthorized()
  return found
}

function whose(token: string, world: World): SignedIn | undefined {
  const session = world.sessions.byToken(token)
  const user = session && world.accounts.get(session.userId)
  return user && { session, user }
}

/** Reads a caller's input by its schema. Throws a `Refusal` if the input doesn't fit. */
export function read<S extends z.ZodMiniType>(schema: S, given: unknown): z.output<S> {
  const result = z.safeParse(schema, given)
  if (result.success) return result.data
  const { path } = result.error.issues[0]!
  throw new Refusal(`参数错误：${path.join('.')}`, 1002)
}
