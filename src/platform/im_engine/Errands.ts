import { Turns } from '../state/Turns'
import { ErrorCode } from './codes'
import { ImError } from './ImError'
import type { Session } from './Session'
import type { Errand } from './store/tables'

/**
 * Changes that were made on this device and that the server doesn't know yet, such as messages marked as read. They
 * wait for the link, and outlive the page. They name messages by their numbers, and end with the log that has these.
 */
export class Errands {
  private readonly turns = new Turns()

  constructor(private readonly session: Session) {}

  run() {
    this.turns.take(() => this.work())
  }

  private async work() {
    const { store, link } = this.session
    while (link.isLinked) {
      const [[errand], epoch] = await store.read(['errands', 'facts'], (tx) =>
        Promise.all([tx.getAll('errands', undefined, 1), tx.fact('epoch')]),
      )
      if (!errand || !(await this.isDone(errand, epoch))) return
      await store.write(['errands'], async (tx) => {
        const latest = await tx.get('errands', errand.key)
        if (latest?.args.seq === errand.args.seq) tx.delete('errands', errand.key)
      })
    }
  }

  /** Tells the server of one change. A change that the server refuses counts as done. */
  private async isDone({ op, args }: Errand, epoch?: string): Promise<boolean> {
    try {
      await this.session.link.call(op, args, { mayBeLate: true, epoch })
      return true
    } catch (error) {
      const waits: string[] = [ErrorCode.noLink, ErrorCode.notLoggedIn]
      return error instanceof ImError && !waits.includes(error.code)
    }
  }
}
