import type { Socket } from 'node:net'
import type { FastifyReply, FastifyRequest } from 'fastify'

interface Fault {
  path: string
  times: number
  /** Gives the HTTP status to answer with, or nothing to let the request go on. */
  act: (request: FastifyRequest) => Promise<number | void>
  end?: () => void
}
/** Gives what is answered in place of `data`. */
type Change = (data: unknown) => unknown

interface Often {
  /** How many requests are concerned. Without it all are, until the switch is undone. */
  times?: number
}

/** What tests do to the server's connections. Nothing of it can be reached over the network. */
export class Switches {
  private readonly faults = new Set<Fault>()
  private readonly changes = new Map<Change, string>()
  private readonly busy = new Set<Socket>()

  /** Keeps requests whose address begins with `path` waiting until the function given back is called. */
  hold(path: string): () => void {
    let end = () => {}
    const gate = new Promise<void>((resolve) => {
      end = resolve
    })
    return this.add({ path, times: Number.POSITIVE_INFINITY, act: () => gate, end })
  }

  /** Answers requests with this HTTP status. As with all switches, the returned function undoes it. */
  fail(path: string, { status = 500, times = Number.POSITIVE_INFINITY }: Often & { status?: number } = {}) {
    return this.add({ path, times, act: async () => status })
  }

  /** Ends the connection in place of an answer. */
  cut(path: string, { times = Number.POSITIVE_INFINITY }: Often = {}) {
    return this.add({ path, times, act: async ({ raw }) => void raw.socket.destroy() })
  }

  /** Does what is asked, and ends the connection in place of the answer. */
  lose(path: string, { times = Number.POSITIVE_INFINITY }: Often = {}) {
    const act = async ({ raw: { socket } }: FastifyRequest) => {
      socket.write = () => !socket.destroy()
    }
    return this.add({ path, times, act })
  }

  /** Changes the `data` of the API's answers: another operator's server tells less, or in another way. */
  change(path: string, change: Change): () => void {
    this.changes.set(change, path)
    return () => void this.changes.delete(change)
  }

  /** Runs for each answer of the API. */
  changed(url: string, data: unknown): unknown {
    for (const [change, path] of this.changes) if (url.startsWith(path)) data = change(data)
    return data
  }

  /** Cuts off everything under way: requests, event streams and WebSockets. */
  dropConnections() {
    for (const socket of this.busy) socket.destroy()
  }

  clear() {
    for (const fault of this.faults) this.remove(fault)
    this.changes.clear()
  }

  /** Runs for each request: applies the switches that concern it. */
  async meet(request: FastifyRequest, reply: FastifyReply): Promise<number | void> {
    this.busy.add(request.raw.socket)
    reply.raw.once('close', () => this.busy.delete(request.raw.socket))
    for (const fault of this.faults) {
      if (!request.url.startsWith(fault.path)) continue
      if (--fault.times <= 0) this.faults.delete(fault)
      const status = await fault.act(request)
      if (status) return status
    }
  }

  private add(fault: Fault): () => void {
    this.faults.add(fault)
    return () => this.remove(fault)
  }

  private remove(fault: Fault) {
    this.faults.delete(fault)
    fault.end?.()
  }
}
