import { Turns } from '../state/Turns'
import { ErrorCode } from './codes'
import { ImError } from './ImError'
import type { Session } from './Session'
import { within } from './store/ranges'
import type { Transaction } from './store/Transaction'
import type { Errand } from './store/tables'

/** So many of the newest messages that were read are looked for in a new log: from a backup, it may lack some. */
const KNOWN_MESSAGES = 100

/**
 * Changes that were made on this device and that the server doesn't know yet, such as messages marked as read. They
 * wait for the link, and outlive the page.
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
      const next = await store.read(['errands', 'facts', 'messages'], async (tx) => {
        const [errand] = await tx.getAll('errands', undefined, 1)
        // While a log is copied, the numbers of its messages aren't known yet.
        return errand && (await tx.fact('isComplete')) && { errand, seq: await seqOf(tx, errand) }
      })
      if (!next) return
      const { errand, seq } = next
      if (seq && !(await this.isDone({ ...errand, args: { ...errand.args, seq } }))) return
      await store.write(['errands'], async (tx) => {
        const latest = await tx.get('errands', errand.key)
        if (latest?.args.seq === errand.args.seq) tx.delete('errands', errand.key)
      })
    }
  }

  /** Tells the server of one change. A change that the server refuses counts as done. */
  private async isDone({ op, args }: Errand): Promise<boolean> {
    try {
      await this.session.link.call(op, args, { mayBeLate: true })
      return true
    } catch (error) {
      const waits: string[] = [ErrorCode.noLink, ErrorCode.notLoggedIn]
      return error instanceof ImError && !waits.includes(error.code)
    }
  }
}

/**
 * Before a new log takes the place of the one that the errands are about. In a log from a backup, their numbers may belong to
 * messages that nobody has seen.
 */
export async function keepPlaces(tx: Transaction) {
  for (const errand of await tx.getAll('errands')) {
    if (errand.upTo) continue
    const { conversationID, seq } = errand.args
    const { found } = await tx.lastMessages(within(conversationID), KNOWN_MESSAGES)
    const read = found.filter(({ message }) => message.seq > 0 && message.seq <= seq)
    tx.put('errands', { ...errand, upTo: read.map(({ message }) => message.clientMsgID).reverse() })
  }
}

/** The number up to which an errand goes; undefined if the log has none of its messages any more. */
async function seqOf(tx: Transaction, { args, upTo }: Errand): Promise<number | undefined> {
  if (!upTo) return args.seq
  const known = await Promise.all(upTo.map((clientMsgID) => tx.messageByID(clientMsgID)))
  return known.find((stored) => stored?.message.seq)?.message.seq
}
