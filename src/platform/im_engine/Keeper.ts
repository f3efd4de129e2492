import { localFiles } from '../files/localFiles'
import { storedBytes } from '../files/storedBytes'
import { Turns } from '../state/Turns'
import { serverTime } from '../time/serverTime'
import { ErrorCode, MessageStatus } from './codes'
import type { ImEngine } from './ImEngine'
import { ImError } from './ImError'
import { addresses, hasFiles, missingFile } from './media/addresses'
import { type PathField, pathsOf, withPaths } from './media/pathsOfMessage'
import { elementOf, type Message } from './records'
import type { Session } from './Session'
import { within } from './store/ranges'
import type { KeptFile } from './store/tables'
import type { Update } from './store/Update'

type Options = Pick<Parameters<ImEngine['sendMessage']>[0], 'quality' | 'onStored'>

type GivenFile = Pick<KeptFile, 'path' | 'name' | 'bytes'>

interface Job extends Options {
  message: Message
  signal: AbortSignal
  /** The files that have yet to be uploaded. */
  outcome?: { files: KeptFile[] } | { error: unknown }
}

/** Brings the messages that are sent to one conversation into the store, in the order of the calls. */
export class Keeper {
  private readonly turns = new Turns()
  private waiting: Job[] = []

  constructor(
    private readonly session: Session,
    private readonly conversationID: string,
  ) {}

  /**
   * Keeps a message and its files as they are now: from here on they outlive the page. Answers the files that have yet
   * to be uploaded.
   */
  keep(message: Message, { quality, onStored }: Options, signal: AbortSignal): Promise<KeptFile[]> {
    const job: Job = { message, quality, onStored, signal }
    this.waiting.push(job)
    return this.turns.take(async () => {
      // Messages that were handed over meanwhile are stored together, and appear together.
      if (!job.outcome) await this.keepAll(this.waiting.includes(job) ? this.waiting.splice(0) : [job])
      const { outcome } = job
      if (!outcome || 'error' in outcome) throw outcome?.error
      return outcome.files
    })
  }

  /** Resolves when all messages that were handed over until now are in the store. */
  areKept(): Promise<void> {
    return this.turns.take(async () => {})
  }

  private async keepAll(jobs: Job[]) {
    const given = await Promise.all(jobs.map(({ message }) => filesOf(message)))
    const outcomes = await this.session.change(async (update) => {
      const outcomes: Job['outcome'][] = []
      for (const [at, job] of jobs.entries()) {
        outcomes.push(
          await this.keepOne(update, job, given[at]!).then(
            (files) => ({ files }),
            (error: unknown) => ({ error }),
          ),
        )
      }
      return outcomes
    })
    for (const [at, job] of jobs.entries()) job.outcome = outcomes[at]
  }

  /**
   * Which files still have to be uploaded follows from the store, not from the record that was handed in: that record
   * may come from a page that knew neither the files nor what had happened to them.
   */
  private async keepOne(
    update: Update,
    { message, quality, onStored, signal }: Job,
    given: GivenFile[],
  ): Promise<KeptFile[]> {
    signal.throwIfAborted()
    const { session, conversationID } = this
    const { clientMsgID, contentType, groupID } = message
    const { tx, news } = update
    const [stored, files, { info }, group] = await Promise.all([
      tx.messageByID(clientMsgID),
      hasFiles(message) ? tx.getAll('files', within(conversationID, clientMsgID)) : ([] as KeptFile[]),
      update.conversation(conversationID),
      groupID ? tx.get('groups', groupID) : undefined,
    ])
    if (stored && hasFiles(message)) {
      const element = elementOf[contentType]!
      Object.assign(message, { [element]: stored.message[element] })
    }
    const fresh = given.flatMap((file): KeptFile | [] => {
      const { path } = file
      if (files.some((kept) => kept.path === path) || addresses[path].get(message)) return []
      return { conversationID, clientMsgID, ...file, quality }
    })
    files.push(...fresh)
    const missing = missingFile(message)
    if (missing && !files.some(({ path }) => path === missing)) throw new ImError(ErrorCode.badArguments)

    if (stored?.message.status !== MessageStatus.sent) {
      if (group) message.senderNickname = group.member.nickname
      message.sendTime = Math.max(serverTime.now, info.latestMsgSendTime + 1)
      if (stored) await update.replaceAtEnd(stored, withPaths(message, {}))
      else await update.place(conversationID, withPaths(message, {}))
      for (const file of fresh) tx.put('files', file)
      const shown = structuredClone(session.paths.asShown(message))
      news.onceStored(() => onStored?.(shown))
    }
    return files.filter(({ path }) => !addresses[path].get(message))
  }
}

/** The files that the message was made from on this page, as far as they can still be read. */
async function filesOf(message: Message): Promise<GivenFile[]> {
  const paths = Object.entries(pathsOf(message)) as [PathField, string][]
  const files = await Promise.all(
    paths.map(async ([path, address]) => {
      const file = await localFiles.at(address)
      return file ? { path, name: file.name, bytes: await storedBytes(file) } : []
    }),
  )
  return files.flat()
}
