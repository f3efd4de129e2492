import { uuid } from '../../device/uuid'
import { serverTime } from '../../time/serverTime'
import { ErrorCode } from '../codes'
import { ImError } from '../ImError'
import type { ArgsOf, Operation } from '../operations'

export type SocketClass = new (address: string) => WebSocket

/** The first frame that a device sends. */
interface Introduction {
  userID: string
  token: string
  platformID: number
  /** The device's position in the user's log: the log's `epoch` and the number of the last change. */
  epoch: string
  cursor: number
}

/** The server's answer to the introduction: how much there is to catch up with. */
export interface Welcome {
  epoch: string
  last: number
  now: number
  self: unknown
}

/** `late`: the call came after its time, by the server's clock, and nothing was done. */
type Answer = { id: string; data?: unknown; refusal?: ImError; late?: number | null }
export type Frame = { welcome: Welcome } | { changes: unknown[] } | { answer: Answer } | { signal: unknown }

interface LinkOwner {
  introduce(): Promise<Introduction>
  /** A new attempt begins. */
  onConnecting(): void
  onFailed(error: ImError): void
  /** The server has refused this device: the link has ended and doesn't come back by itself. */
  onRefused(error: ImError): void
  /**
   * Runs for each frame, in the order in which the server has sent them. An answer counts only when it is given back
   * with `settle`.
   */
  onFrame(frame: Frame): void
  /** The link has broken and is being built again. The server will repeat what it couldn't send. */
  onBroken(): void
}

interface CallOptions {
  id?: string
  patienceMs?: number
  /**
   * True if the server may carry out the call however late it arrives, even if nobody waits for the answer any more.
   */
  mayBeLate?: boolean
  /**
   * The log by whose numbers the call names messages. In another one they may be those of other messages: then the call
   * fails.
   */
  epoch?: string
}

interface Call {
  frame: { id: string; op: string; args: unknown }
  /** The moment, by this device's clock, until which the server may carry out the call. */
  endsAt?: number
  epoch?: string
  isSent?: boolean
  wasLate?: boolean
  resolve(data: unknown): void
  reject(error: ImError): void
  timer: ReturnType<typeof setTimeout>
}
type Timer = ReturnType<typeof setTimeout>

const RETRY_MS = [1, 2, 4, 8, 16, 30].map((seconds) => seconds * 1000)
const PATIENCE_MS = 10_000
const SILENCE_MS = 20_000
/** A phone that comes out of a pocket mostly has a dead link, which still says that it is open. */
const WAKING_MS = 2000
/** If nothing arrives for so long after a call, the link may be dead. */
const DOUBT_MS = 3000
/** How long the answer to a call may take that the server has got in time. */
const ANSWER_MS = 5000

/** The line to the server. It comes back by itself and repeats every call that was cut off, in order. */
export class Link {
  private socket?: WebSocket
  private isUp = false
  private isOver = false
  /** From `open` until the server refuses this device. */
  private isWanted = false
  private isAnnounced = false
  private isInDoubt = false
  private introducedAt = 0
  private failures = 0
  /** Of the log that the server goes on with. */
  private epoch?: string
  private retryTimer?: Timer
  private lifeTimer?: Timer
  private readonly calls = new Map<string, Call>()

  constructor(
    private readonly Socket: SocketClass,
    private readonly address: string,
    private readonly owner: LinkOwner,
  ) {}

  get isLinked() {
    return this.isUp
  }

  /** Opens the link, also after the server has refused the last token. */
  open() {
    this.isWanted = true
    this.wake()
  }

  /** Ends the wait before the next attempt: the network or the user is back. */
  wake() {
    if (this.isOver || !this.isWanted) return
    if (this.isUp) this.doubt()
    else if (!this.socket) this.connect()
  }

  private doubt() {
    const { socket } = this
    this.askForLife()
    this.startLifeTimer(WAKING_MS, () => {
      this.drop(socket)
      this.wake()
    })
  }

  /**
   * Begins anew, after a gap or a failure of the store. `failures` counts how often that has happened in a row: each
   * time the wait is longer, since a phone whose store is full would ask for everything again and again.
   */
  restart(failures: number) {
    this.failures = failures
    this.drop(this.socket)
  }

  end() {
    this.isOver = true
    this.hangUp()
    for (const id of [...this.calls.keys()]) this.fail(id, new ImError(ErrorCode.notLoggedIn))
  }

  /**
   * Waits for the link, and for the answer however often the link breaks, but no longer than `patienceMs`. The server
   * does what has one `id` only once, and answers it the same; what reaches it later than that it doesn't do, so that
   * nothing happens that was told as failed.
   */
  call<Op extends Operation>(op: Op, args: ArgsOf<Op>, options: CallOptions = {}): Promise<unknown> {
    if (this.isOver) return Promise.reject(new ImError(ErrorCode.notLoggedIn))
    const { id = uuid(), patienceMs = PATIENCE_MS, mayBeLate, epoch } = options
    return new Promise((resolve, reject) => {
      const call: Call = {
        frame: { id, op, args },
        endsAt: mayBeLate ? undefined : Date.now() + patienceMs,
        epoch,
        resolve,
        reject,
        timer: setTimeout(() => this.losePatience(call), patienceMs),
      }
      this.calls.set(id, call)
      if (this.isUp) this.send(call)
    })
  }

  /** Gives up a call. The server may have got it already. */
  giveUp(id: string) {
    this.fail(id, new ImError(ErrorCode.notFound))
  }

  settle({ id, data, refusal, late }: Answer) {
    if (late) this.beLate(id, late)
    else if (refusal) this.fail(id, refusal)
    else this.take(id)?.resolve(data)
  }

  private send(call: Call) {
    if (call.epoch && call.epoch !== this.epoch)
      return this.fail(call.frame.id, new ImError(ErrorCode.noLink))
    call.isSent = true
    const until = call.endsAt && serverTime.now + call.endsAt - Date.now()
    this.socket?.send(JSON.stringify({ ...call.frame, until }))
    if (!this.isInDoubt) this.startLifeTimer(DOUBT_MS, () => this.askForLife())
    this.isInDoubt = true
  }

  /**
   * The time for an answer is over, but the server may have carried out the call. It gets a little longer to say so,
   * also over a new link.
   */
  private losePatience(call: Call) {
    const fail = () => this.fail(call.frame.id, new ImError(ErrorCode.noLink))
    if (call.isSent && call.endsAt) call.timer = setTimeout(fail, ANSWER_MS)
    else fail()
  }

  /** The server says that a call came too late, although it still had time here. Then the two clocks differ. */
  private beLate(id: string, now: number) {
    serverTime.learn(now, this.introducedAt)
    const call = this.calls.get(id)
    // By the corrected clock it can't be late again, unless the server remembers its first answer.
    const hasTime = call?.endsAt && call.endsAt > Date.now() && !call.wasLate
    if (!hasTime) return this.fail(id, new ImError(ErrorCode.noLink))
    call.wasLate = true
    this.send(call)
  }

  private fail(id: string, error: ImError) {
    this.take(id)?.reject(error)
  }

  private take(id: string): Call | undefined {
    const call = this.calls.get(id)
    this.calls.delete(id)
    clearTimeout(call?.timer)
    return call
  }

  private connect() {
    clearTimeout(this.retryTimer)
    if (!this.isAnnounced) this.owner.onConnecting()
    this.isAnnounced = false
    const socket = new this.Socket(this.address)
    this.socket = socket
    socket.onopen = async () => {
      try {
        const introduction = await this.owner.introduce()
        this.introducedAt = Date.now()
        if (this.socket === socket) socket.send(JSON.stringify({ op: 'auth', ...introduction }))
      } catch {
        this.drop(socket)
      }
    }
    socket.onmessage = ({ data }) => {
      if (this.socket === socket) this.hear(JSON.parse(String(data)))
    }
    socket.onclose = () => this.drop(socket)
    // Nothing to do: a `close` event follows each error.
    socket.onerror = () => {}
    this.expectLife(socket)
  }

  private hear(frame: unknown) {
    this.isInDoubt = false
    this.startLifeTimer(SILENCE_MS, () => this.askForLife())
    if (Array.isArray(frame)) return this.owner.onFrame({ changes: frame })
    const { op, id, data, late, ...told } = frame as Partial<Answer & Refusal> & { op?: string }
    const refusal = told.code ? refusalOf(told) : undefined
    if (op === 'auth' && refusal) return this.beRefused(refusal)
    if (op === 'auth') {
      this.isUp = true
      this.failures = 0
      const welcome = data as Welcome
      this.epoch = welcome.epoch
      serverTime.learn(welcome.now, this.introducedAt)
      this.owner.onFrame({ welcome })
      for (const call of this.calls.values()) this.send(call)
    } else if (!id) {
      this.owner.onFrame({ signal: frame })
    } else if (id !== PING.id) {
      this.owner.onFrame({ answer: { id, data, refusal, late } })
    }
  }

  private askForLife() {
    this.socket?.send(JSON.stringify(PING))
    this.expectLife(this.socket)
  }

  private expectLife(socket?: WebSocket) {
    this.isInDoubt = true
    this.startLifeTimer(PATIENCE_MS, () => this.drop(socket))
  }

  private startLifeTimer(ms: number, run: () => void) {
    clearTimeout(this.lifeTimer)
    this.lifeTimer = setTimeout(run, ms)
  }

  private beRefused(error: ImError) {
    const wasUp = this.isUp
    this.hangUp()
    this.isWanted = false
    this.owner.onRefused(error)
    if (!wasUp) this.owner.onFailed(error)
  }

  private drop(socket?: WebSocket) {
    if (!socket || this.socket !== socket) return
    const wasUp = this.isUp
    this.hangUp()
    this.retryTimer = setTimeout(() => this.connect(), RETRY_MS[Math.min(this.failures, RETRY_MS.length - 1)])
    this.failures++
    // The wait after a break is part of the attempt that follows.
    this.isAnnounced = wasUp
    if (wasUp) this.owner.onBroken()
    else this.owner.onFailed(new ImError(ErrorCode.noLink))
  }

  private hangUp() {
    clearTimeout(this.retryTimer)
    clearTimeout(this.lifeTimer)
    const { socket } = this
    this.socket = undefined
    this.isUp = false
    socket?.close()
  }
}

/** Some servers write null for what isn't there, and numbers. */
interface Refusal {
  code: string | number | null
  message: string | null
  userIDs: (string | number)[] | null
}

const refusalOf = ({ code, message, userIDs }: Partial<Refusal>) =>
  new ImError(String(code), message ?? undefined, userIDs?.map(String))

const PING = { id: 'ping', op: 'ping' }
