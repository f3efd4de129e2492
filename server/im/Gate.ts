import { randomUUID } from 'node:crypto'
import { ErrorCode } from '@/platform/im_engine/codes'
import { ImError } from '@/platform/im_engine/ImError'
import { own } from '../world/own'
import type { Session } from '../world/Sessions'
import type { World } from '../world/World'
import type { Connection } from './Connection'
import { methods } from './methods'

type Answer = { data: unknown } | { code: string; message: string; userIDs: readonly string[] }

/** What tests have set for one user's devices. */
interface Trouble {
  isDown: boolean
  /** While this is set, sent messages wait until it is released. */
  hold?: { released: Promise<void>; release(): void }
  failing: { code: string; times: number }
  lostAnswers: number
  /** A number that grows each time the devices have to empty their stores. */
  installs: number
}

/** How many answers are kept for each user: a device repeats fewer calls than this after its link has broken. */
const KEPT_ANSWERS = 1000

/** All links to one world. */
export class Gate {
  private static readonly gates = new WeakMap<World, Gate>()
  /** The id of this start of the server. Log numbers of another start don't count. */
  private readonly start = randomUUID()
  private readonly troubles = new Map<string, Trouble>()
  private readonly answers = new Map<string, Map<string, Promise<Answer>>>()
  private readonly ended = new Map<string, string>()
  readonly connections = new Set<Connection>()
  readonly files = new Map<string, Buffer>()

  static of(world: World): Gate {
    let gate = Gate.gates.get(world)
    if (!gate) Gate.gates.set(world, (gate = new Gate(world)))
    return gate
  }

  private constructor(readonly world: World) {
    world.sessions.onEnd((session) => this.end(session, ErrorCode.tokenExpired))
  }

  troubleOf(userID: string): Trouble {
    let trouble = this.troubles.get(userID)
    if (!trouble) {
      trouble = { isDown: false, failing: { code: '', times: 0 }, lostAnswers: 0, installs: 0 }
      this.troubles.set(userID, trouble)
    }
    return trouble
  }

  epochOf(userID: string): string {
    return `${this.start}.${this.troubleOf(userID).installs}`
  }

  /** Fails with the reason why the token is no good for this user. */
  check(token: string, userID: string) {
    const ended = this.ended.get(token)
    if (ended) throw new ImError(ended)
    const session = this.world.sessions.byImToken(token)
    if (!session) throw new ImError(ErrorCode.tokenUnknown)
    if (session.userId !== userID) throw new ImError(ErrorCode.tokenInvalid)
  }

  admits(token: string): boolean {
    return !this.ended.has(token) && this.world.sessions.byImToken(token) !== undefined
  }

  /** Ends a session's messaging token. Its devices are told why. */
  end({ imToken }: Pick<Session, 'imToken'>, code: string) {
    this.ended.set(imToken, code)
    for (const connection of this.connections) if (connection.token === imToken) connection.refuse(code)
  }

  hasAnswered(userID: string, id: string): boolean {
    return this.answers.get(userID)?.has(id) ?? false
  }

  /**
   * A device repeats a call that was cut off: it is done once and answered the same. Only a question is answered anew,
   * since the device has heard meanwhile what has changed.
   */
  answer(userID: string, id: string, op: string, args: unknown): Promise<Answer> {
    if (op.startsWith('get')) return this.work(userID, op, args)
    let known = this.answers.get(userID)
    if (!known) this.answers.set(userID, (known = new Map()))
    let answer = known.get(id)
    if (!answer) {
      known.set(id, (answer = this.work(userID, op, args)))
      const [oldest] = known.keys()
      if (known.size > KEPT_ANSWERS) known.delete(oldest!)
    }
    return answer
  }

  private async work(userID: string, op: string, args: unknown): Promise<Answer> {
    const { hold, failing } = this.troubleOf(userID)
    try {
      if (op === 'sendMessage') {
        if (hold) await hold.released
        if (failing.times > 0) {
          failing.times--
          throw new ImError(failing.code)
        }
      }
      const run = own(methods, op)
      if (!run) throw new ImError(ErrorCode.badArguments)
      return { data: run(this.world.im, userID, args as never) ?? null }
    } catch (error) {
      if (!(error instanceof ImError)) console.error(error)
      const { code, message, userIDs } =
        error instanceof ImError ? error : new ImError(ErrorCode.badArguments)
      return { code, message, userIDs }
    }
  }
}
