import { Turns } from '../../state/Turns'
import { applyChange, type Doings } from '../applyChange'
import { type Change, type Changes, changeSchemas, signalSchemas } from '../changes'
import { ErrorCode, MessageStatus } from '../codes'
import { ImError } from '../ImError'
import { userInfoSchema } from '../records'
import type { Session } from '../Session'
import { News } from '../store/News'
import type { Transaction } from '../store/Transaction'
import { tableNames } from '../store/tables'
import { Update } from '../store/Update'
import type { Frame, Welcome } from './Link'
import { nameLeftovers } from './leftovers'

/** Changes in one transaction: reading stays possible in between. */
const BATCH_SIZE = 500

/** How often a full phone looks whether there is room again, and for how much. */
const ROOM_EVERY_MS = 30_000
const ROOM_WANTED = 100_000

/** The link is gone: it comes back by itself, or only with a new token. */
type Break = 'broken' | 'refused'

/** A frame that comes after the welcome. */
type LaterFrame = Exclude<Frame, { welcome: Welcome }>

/** The time from a welcome until everything is here that the server had then. */
interface CatchUp {
  first: number
  last: number
  reInstall: boolean
  /** The events of the sync. They are raised at its end, one for each conversation. */
  news: News
}

/** Keeps the store in step with the user's log at the server: changes and their number are stored together. */
export class Sync {
  private frames: (Frame | Break)[] = []
  private readonly turns = new Turns()
  private catchUp?: CatchUp
  private cursor = 0
  /** How often in a row the store or the log has let this phone down. */
  private failures = 0
  /**
   * Set while the phone has no room for changes. They pass by, and a later link brings them again; signals and answers
   * need no room, so calls ring all the same.
   */
  private roomTimer?: ReturnType<typeof setTimeout>

  constructor(private readonly session: Session) {}

  take(frame: Frame | Break) {
    this.frames.push(frame)
    this.turns.take(() => this.work())
  }

  /** Where this device stands, once everything that has arrived is stored. */
  position(): Promise<{ epoch: string; cursor: number }> {
    return this.turns.take(() =>
      this.session.store.read(['facts'], async (tx) => ({
        epoch: (await tx.fact('epoch')) ?? '',
        cursor: (await tx.fact('cursor')) ?? 0,
      })),
    )
  }

  /** Looks whether a full phone has room again. A new link then brings what has passed by. */
  async lookForRoom() {
    const { store, link, isOver } = this.session
    if (!this.roomTimer || isOver) return
    clearTimeout(this.roomTimer)
    this.roomTimer = setTimeout(() => this.lookForRoom(), ROOM_EVERY_MS)
    try {
      await store.write(['facts'], async (tx) => {
        tx.setFact('roomWanted', ' '.repeat(ROOM_WANTED))
        tx.delete('facts', 'roomWanted')
      })
      link.restart(0)
    } catch (error) {
      console.warn('Looking for room:', error)
    }
  }

  private async work() {
    try {
      while (this.frames.length > 0 && !this.session.isOver) {
        const [frame] = this.frames
        if (typeof frame === 'string') {
          this.frames.shift()
          this.fail()
          if (frame === 'broken') this.session.events.raise('connecting', undefined)
        } else if (frame && 'welcome' in frame) {
          this.frames.shift()
          clearTimeout(this.roomTimer)
          this.roomTimer = undefined
          await this.unlessFull(() => this.begin(frame.welcome))
        } else {
          await this.apply(this.nextBatch())
        }
      }
    } catch (error) {
      if (this.session.isOver) return
      console.warn('Keeping up with the server:', error)
      this.frames = []
      this.session.link.restart(this.failures++)
    }
  }

  private async begin({ epoch, last, self }: Welcome) {
    const own = userInfoSchema.parse(self)
    this.session.onWelcome(own)
    const reInstall = await this.session.store.write(tableNames, async (tx) => {
      if ((await tx.fact('epoch')) !== epoch) {
        await this.startOver(tx)
        tx.setFact('epoch', epoch)
      }
      tx.setFact('self', own)
      this.cursor = (await tx.fact('cursor')) ?? 0
      // The log has lost its end. Without its epoch here, the next link brings all of it.
      if (this.cursor > last) tx.setFact('epoch', '')
      return !(await tx.fact('isComplete'))
    })
    if (this.cursor > last) throw new Error(`The log ends before ${this.cursor}`)
    const { events } = this.session
    events.raise('syncStart', { reInstall })
    this.catchUp = { first: this.cursor, last, reInstall, news: new News(events) }
    if (this.cursor >= last) await this.finish(this.catchUp)
  }

  private async unlessFull(store: () => Promise<void>) {
    try {
      await store()
    } catch (error) {
      if (!(error instanceof ImError && error.code === ErrorCode.full)) throw error
      console.warn('Storing changes:', error)
      this.fail()
      this.session.events.raise('storeFull', undefined)
      this.roomTimer = setTimeout(() => this.lookForRoom(), ROOM_EVERY_MS)
    }
  }

  /**
   * Empties the store, except for what only this phone knows: its own messages with their files, drafts, and which
   * messages were deleted here.
   */
  private async startOver(tx: Transaction) {
    const [own, rows, dropped = []] = await Promise.all([
      tx.ownMessages(),
      tx.getAll('conversations'),
      tx.fact('dropped'),
    ])
    for (const name of tableNames) if (name !== 'files') tx.clear(name)
    tx.setFact('dropped', dropped)
    const update = new Update(tx, new News(this.session.events), this.session.userID)
    for (const { conversationID, message } of own) await update.place(conversationID, message)
    for (const { info } of rows) {
      const { conversationID, draftText, draftTextTime } = info
      if (draftText) await update.setDraft(conversationID, draftText, draftTextTime)
    }
    await update.finish()
  }

  /**
   * The next changes to store: all that have arrived, up to a limit, and what follows them. It ends before changes that
   * came after an answer: the caller would hear of them first, and then take the older answer for the newest state.
   */
  private nextBatch(): LaterFrame[] {
    const batch: LaterFrame[] = []
    for (let size = 0; size < BATCH_SIZE; ) {
      const [frame] = this.frames
      if (!frame || typeof frame === 'string' || 'welcome' in frame) break
      const last = batch.at(-1)
      if ('changes' in frame && last && !('changes' in last)) break
      batch.push(frame)
      size += 'changes' in frame ? frame.changes.length : 0
      this.frames.shift()
    }
    return batch
  }

  private async apply(batch: LaterFrame[]) {
    const changes = batch.flatMap((frame) => ('changes' in frame ? (frame.changes as Change[]) : []))
    const fresh = this.roomTimer ? [] : changes.filter(({ no }) => no > this.cursor)
    if (fresh[0]) {
      if (fresh[0].no > this.cursor + 1) throw new Error(`Gap after ${this.cursor}`)
      await this.unlessFull(() => this.store(fresh))
    }
    for (const frame of batch) {
      if ('answer' in frame) this.session.link.settle(frame.answer)
      else if ('signal' in frame) this.signal(frame.signal)
    }
  }

  private async store(changes: Change[]) {
    const { session, catchUp } = this
    const doings = session.doings({ isLive: !catchUp, isReInstall: catchUp?.reInstall ?? false })
    const cursor = changes.at(-1)!.no
    const news = await session.store.write(tableNames, async (tx) => {
      const news = new News(session.events)
      const update = new Update(tx, news, session.userID)
      if (catchUp) await update.expectMany()
      for (const { kind, record } of changes) await this.applyOne(update, kind, record, doings)
      await update.finish()
      tx.setFact('cursor', cursor)
      return news
    })
    this.cursor = cursor
    if (!catchUp) return news.raise()
    if (!catchUp.reInstall) catchUp.news.add(news)
    const { first, last } = catchUp
    session.events.raise('syncProgress', Math.min(100, Math.round(((cursor - first) / (last - first)) * 100)))
    if (cursor >= last) await this.finish(catchUp)
  }

  private async applyOne<Kind extends keyof Changes>(
    update: Update,
    kind: Kind,
    record: unknown,
    doings: Doings,
  ) {
    const read = changeSchemas[kind]?.safeParse(record)
    if (read?.success) await applyChange[kind](update, read.data as Changes[Kind], doings)
    else console.warn(`Unreadable change ${kind}`)
  }

  private async finish({ reInstall, news }: CatchUp) {
    const { session } = this
    const { later, unread, lacksNames } = await session.store.write(tableNames, async (tx) => {
      const later = new News(session.events)
      const update = new Update(tx, later, session.userID)
      for (const stored of await tx.unsentMessages()) {
        const { status, clientMsgID } = stored.message
        if (status !== MessageStatus.sending || session.sends.isRunning(clientMsgID)) continue
        // The page that was sending this message has ended, and the server doesn't have the message.
        const failed = { ...stored.message, status: MessageStatus.failed }
        await update.replace(stored, failed)
        await session.paths.recall(tx, stored.conversationID, [failed])
        later.tellMissed(session.paths.asShown(failed))
      }
      await update.finish()
      await news.refresh(tx)
      tx.setFact('isComplete', true)
      // Until they are there: the page may end before.
      if (reInstall) tx.setFact('lacksNames', true)
      return { later, unread: (await tx.fact('unread')) ?? 0, lacksNames: await tx.fact('lacksNames') }
    })
    news.add(later)
    this.catchUp = undefined
    this.failures = 0
    if (reInstall) session.events.raise('unreadCountChanged', unread)
    else {
      news.tellUnread(unread)
      news.raise()
    }
    session.events.raise('syncFinish', { reInstall })
    if (lacksNames) nameLeftovers(session).catch((error) => console.warn('Naming what was left:', error))
    session.errands.run()
    session.words.tidy().catch((error) => console.warn('Tidying the words of messages:', error))
  }

  private fail() {
    const { catchUp } = this
    if (!catchUp) return
    this.catchUp = undefined
    // These changes are stored already and won't be sent again, so their events have to be raised now.
    catchUp.news.raise()
    this.session.events.raise('syncFailed', { reInstall: catchUp.reInstall })
  }

  private signal(signal: unknown) {
    const { kind, record } = signal as { kind: keyof typeof signalSchemas; record: unknown }
    const read = signalSchemas[kind]?.safeParse(record)
    if (!read?.success) return console.warn(`Unreadable signal ${kind}`)
    const { data } = read
    if ('clientMsgID' in data && this.session.sends.isOwnSignal(data.clientMsgID)) return
    this.session.events.raise(kind, data as never)
  }
}
