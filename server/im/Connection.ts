import type { WebSocket } from '@fastify/websocket'
import * as z from 'zod/mini'
import type { Signals } from '@/platform/im_engine/changes'
import { ImError } from '@/platform/im_engine/ImError'
import type { Device } from '../world/im/Logs'
import type { Gate } from './Gate'

const authSchema = z.object({
  op: z.literal('auth'),
  userID: z.string(),
  token: z.string(),
  platformID: z.number(),
  epoch: z.string(),
  cursor: z.int().check(z.nonnegative()),
})
const callSchema = z.object({
  id: z.string(),
  op: z.string(),
  args: z.optional(z.unknown()),
  /** The moment until which the device waits for the answer. */
  until: z.optional(z.number()),
})

/** Changes in one frame while a device catches up. */
const FRAME_SIZE = 200

/** One device's link: it is told all changes of its user, in order, and each answer after the changes it caused. */
export class Connection implements Device {
  platformID = 0
  token = ''
  private userID = ''
  /** How much of the user's log this device has been told. */
  private told = 0
  private isTelling = false
  /** True after a test has asked to lose answers: the calls are carried out, but the device hears nothing any more. */
  private isDeaf = false

  constructor(
    private readonly socket: WebSocket,
    private readonly gate: Gate,
  ) {
    socket.on('message', (data) => this.receive(String(data)))
    socket.on('close', () => this.close())
  }

  onChange() {
    if (this.isTelling) return
    this.isTelling = true
    // All changes of one action go into one frame.
    queueMicrotask(() => this.tell())
  }

  onSignal<Kind extends keyof Signals>(kind: Kind, record: Signals[Kind]) {
    this.tell()
    this.send({ kind, record })
  }

  /** Ends the session of this device for good. */
  refuse(code: string) {
    this.send({ op: 'auth', code, message: new ImError(code).message })
    this.socket.close()
    this.close()
  }

  cut() {
    this.socket.terminate()
    this.close()
  }

  isOf(userID: string): boolean {
    return this.userID === userID
  }

  private receive(text: string) {
    try {
      const frame: unknown = JSON.parse(text)
      if (this.userID) this.call(callSchema.parse(frame)).catch(() => this.cut())
      else this.auth(authSchema.parse(frame))
    } catch (error) {
      if (error instanceof ImError) return this.refuse(error.code)
      // The frame doesn't fit the protocol: the link is cut.
      this.cut()
    }
  }

  private auth({ userID, token, platformID, epoch, cursor }: z.infer<typeof authSchema>) {
    if (this.gate.troubleOf(userID).isDown) return this.cut()
    this.gate.check(token, userID)
    const { im } = this.gate.world
    const current = this.gate.epochOf(userID)
    const last = im.logs.of(userID).length
    Object.assign(this, { userID, token, platformID })
    this.told = epoch === current ? Math.min(cursor, last) : 0
    this.gate.connections.add(this)
    this.send({ op: 'auth', data: { epoch: current, last, now: im.now(), self: im.people.info(userID) } })
    this.tell()
    im.logs.link(userID, this)
  }

  private async call({ id, op, args, until }: z.infer<typeof callSchema>) {
    if (op === 'ping') return this.send({ id })
    const trouble = this.gate.troubleOf(this.userID)
    if (trouble.lostAnswers > 0) {
      trouble.lostAnswers--
      this.isDeaf = true
    }
    const now = this.gate.world.im.now()
    // A call that was carried out already is answered again at any time.
    if (until !== undefined && until < now && !this.gate.hasAnswered(this.userID, id))
      return this.send({ id, late: now })
    const answer = await this.gate.answer(this.userID, id, op, args)
    if (this.isDeaf) return this.cut()
    this.tell()
    this.send({ id, ...answer })
  }

  private tell() {
    this.isTelling = false
    const log = this.gate.world.im.logs.of(this.userID)
    while (this.told < log.length) {
      const changes = log.slice(this.told, this.told + FRAME_SIZE)
      this.told += changes.length
      this.send(changes)
    }
  }

  private send(frame: object) {
    if (!this.isDeaf && this.socket.readyState === this.socket.OPEN) this.socket.send(JSON.stringify(frame))
  }

  private close() {
    if (!this.gate.connections.delete(this)) return
    this.gate.world.im.logs.unlink(this.userID, this)
  }
}
