import { uuid } from '../device/uuid'
import { fileOf } from '../files/storedBytes'
import { Turns } from '../state/Turns'
import { serverTime } from '../time/serverTime'
import {
  ContentType,
  ErrorCode,
  groupConversationID,
  MessageStatus,
  SessionType,
  singleConversationID,
} from './codes'
import type { ImEngine } from './ImEngine'
import { ImError } from './ImError'
import { Keeper } from './Keeper'
import { addresses, hasFiles, missingFile } from './media/addresses'
import { pathsOf, withPaths } from './media/pathsOfMessage'
import { shrink } from './media/shrink'
import { upload } from './media/upload'
import { type Message, messageSchema, plainMessageSchema } from './records'
import type { Session } from './Session'
import { News } from './store/News'
import type { Store } from './store/Store'
import { type KeptFile, type StoredMessage, tableNames } from './store/tables'
import { Update } from './store/Update'

/** How long the engine repeats a message that gets no answer. */
const PATIENCE_MS = 30_000

type SendArguments = Parameters<ImEngine['sendMessage']>[0]

interface Send {
  answer: Promise<Message>
  ending: AbortController
}

const isWaiting = ({ message }: StoredMessage) => message.status === MessageStatus.sending

/** Messages on their way. Those to one conversation reach the server in the order of the calls. */
export class Sends {
  private readonly running = new Map<string, Send>()
  private readonly lanes = new Map<string, { keeper: Keeper; handing: Turns }>()
  private readonly dropped = new Set<string>()
  private readonly onlineOnly = new Set<string>()

  constructor(private readonly session: Session) {}

  isRunning(clientMsgID: string): boolean {
    return this.running.has(clientMsgID)
  }

  /** Whether the message was deleted before it counted as sent. The server may have got it all the same. */
  isDropped(clientMsgID: string): boolean {
    return this.dropped.has(clientMsgID)
  }

  /**
   * Whether this device has sent this online-only message. If the server sends it back, it is meant for the user's
   * other devices.
   */
  isOwnSignal(clientMsgID: string): boolean {
    return this.onlineOnly.has(clientMsgID)
  }

  /** A second call for a message on its way waits for the same answer. */
  send(given: SendArguments): Promise<Message> {
    const message = this.addressed(given)
    if (given.isOnlineOnly) return this.sendOnlineOnly(message)
    const { clientMsgID } = message
    const known = this.running.get(clientMsgID)
    if (known) return known.answer
    const ending = new AbortController()
    const answer = this.deliver(message, given, ending.signal).finally(() => this.running.delete(clientMsgID))
    this.running.set(clientMsgID, { answer, ending })
    return answer
  }

  /** Resolves when all messages to this conversation that were handed over until now are in the store. */
  async areStored(conversationID: string) {
    await this.lanes.get(conversationID)?.keeper.areKept()
  }

  /**
   * Messages that the former page was still sending go behind the messages that had arrived until then, and are sent on
   * if their time isn't over. Those with files wait for their user: a film that was too much for the phone would end
   * each new page too.
   */
  async takeOver() {
    const [left, dropped = []] = await this.session.store.read(['messages', 'facts'], (tx) =>
      Promise.all([tx.unsentMessages(), tx.fact('dropped')]),
    )
    for (const clientMsgID of dropped) this.dropped.add(clientMsgID)
    if (!left.some(isWaiting)) return
    const waiting = await this.session.change(async (update) => {
      const waiting = (await update.tx.unsentMessages()).filter(isWaiting)
      for (const stored of waiting) await update.replaceAtEnd(stored, stored.message)
      return waiting
    })
    for (const { message } of waiting) {
      const isInTime = message.sendTime + PATIENCE_MS > serverTime.now
      if (isInTime && !hasFiles(message))
        this.send({ message, userID: message.recvID, groupID: message.groupID }).catch(() => {})
    }
  }

  /**
   * Brings here what only another store of this user knows: unsent messages, lines about calls and refusals, drafts,
   * and which messages were deleted.
   */
  async takeFrom(other: Store) {
    const [left, files, rows, dropped = []] = await other.read(tableNames, (tx) =>
      Promise.all([tx.ownMessages(), tx.getAll('files'), tx.getAll('conversations'), tx.fact('dropped')]),
    )
    if (dropped.length > 0) await this.delete(...dropped)
    const drafts = rows.flatMap(({ info }) => (info.draftText ? info : []))
    if (left.length + drafts.length === 0) return
    await this.session.change(async (update) => {
      for (const { conversationID, message } of left) {
        const { clientMsgID } = message
        if (await update.tx.messageByID(clientMsgID)) continue
        await update.place(conversationID, message)
        for (const file of files) if (file.clientMsgID === clientMsgID) update.tx.put('files', file)
      }
      for (const { conversationID, draftText, draftTextTime } of drafts) {
        const { info } = await update.conversation(conversationID)
        if (info.draftTextTime < draftTextTime)
          await update.setDraft(conversationID, draftText, draftTextTime)
      }
    })
    await other.write(tableNames, async (tx) => {
      const update = new Update(tx, new News({ raise() {} }), this.session.userID)
      for (const stored of left) await update.remove(stored)
      for (const { conversationID } of drafts) await update.setDraft(conversationID, '', 0)
      await update.finish()
    })
  }

  /** Deletes messages on this device. What is on its way goes no further. */
  async delete(...clientMsgIDs: string[]) {
    for (const clientMsgID of clientMsgIDs) {
      this.dropped.add(clientMsgID)
      this.running.get(clientMsgID)?.ending.abort()
    }
    await this.session.change(async (update) => {
      const { tx } = update
      for (const clientMsgID of clientMsgIDs) {
        const known = await tx.messageByID(clientMsgID)
        if (known) await update.remove(known)
      }
      // The next page has to know it too: perhaps the server tells of the message only then, or once more.
      tx.setFact('dropped', [...((await tx.fact('dropped')) ?? []), ...clientMsgIDs])
    })
  }

  end() {
    for (const { ending } of this.running.values()) ending.abort()
  }

  private addressed({ message, userID = '', groupID = '' }: SendArguments): Message {
    const read = plainMessageSchema.safeParse(message)
    if (!read.success || !read.data.clientMsgID || !userID === !groupID) {
      throw new ImError(ErrorCode.badArguments)
    }
    // The message was written by another user, who was signed in before.
    if (read.data.sendID && read.data.sendID !== this.session.userID) throw new ImError(ErrorCode.notLoggedIn)
    if (userID === this.session.userID) throw new ImError(ErrorCode.oneself)
    return {
      ...read.data,
      sendID: this.session.userID,
      recvID: userID,
      groupID,
      sessionType: groupID ? SessionType.group : SessionType.single,
      status: MessageStatus.sending,
    }
  }

  private async deliver(message: Message, given: SendArguments, signal: AbortSignal): Promise<Message> {
    const { clientMsgID, recvID, groupID, contentType } = message
    const conversationID = groupID
      ? groupConversationID(groupID)
      : singleConversationID(this.session.userID, recvID)
    const lane = this.laneOf(conversationID)
    const { paths } = this.session
    paths.set(clientMsgID, pathsOf(message))
    const first = given.behind && this.running.get(given.behind)?.answer
    try {
      const kept = lane.keeper.keep(message, given, signal)
      const ready = kept.then(async (files) => {
        if (files.length === 0) return
        // Making a picture smaller takes all that a slow phone can do: those picked with it are shown first.
        await lane.keeper.areKept()
        await this.uploadAll(message, files, signal)
      })
      ready.catch(() => {})
      const isLarge = contentType === ContentType.video || contentType === ContentType.file
      // Later messages needn't wait until a film or a file is uploaded. A forwarded one lies on the server already.
      if (isLarge && missingFile(message)) await ready
      if (first) await first.catch(() => {})
      const { answer } = await lane.handing.take(async () => {
        await ready
        return { answer: this.hand(message, given, signal) }
      })
      return paths.asShown(await answer)
    } catch (error) {
      if (signal.aborted) throw new ImError(this.session.isOver ? ErrorCode.notLoggedIn : ErrorCode.notFound)
      const arrived = await this.markFailed(message)
      if (arrived) return paths.asShown(arrived)
      throw error
    }
  }

  private async uploadAll(message: Message, files: KeptFile[], signal: AbortSignal) {
    const { session } = this
    const uploads = files.map(async (kept) => {
      const { path: field, quality } = kept
      const taken = fileOf(kept)
      const file = quality ? await shrink({ message, field, file: taken, quality }) : taken
      const name = (field === 'filePath' && message.fileElem?.fileName) || file.name
      addresses[field].set(message, await upload({ session, file, name, life: signal }))
    })
    await Promise.all(uploads)
  }

  private async hand(message: Message, given: SendArguments, signal: AbortSignal): Promise<Message> {
    signal.throwIfAborted()
    const { recvID: userID, groupID } = message
    const { link } = this.session
    const offlinePushInfo = given.offlinePushInfo ?? this.session.offlinePushInfo
    const args = { message: withPaths(message, {}), userID, groupID, offlinePushInfo }
    const id = uuid()
    signal.addEventListener('abort', () => link.giveUp(id))
    const options = { id, patienceMs: PATIENCE_MS, mayBeLate: true }
    const sent = messageSchema.parse(await link.call('sendMessage', args, options))
    return { ...sent, status: MessageStatus.sent }
  }

  /** Marks a message as failed. Answers the message if the server has it after all, which a sync may have told. */
  private markFailed(message: Message): Promise<Message | undefined> {
    return this.session.change(async (update) => {
      const known = await update.tx.messageByID(message.clientMsgID)
      if (known?.message.status === MessageStatus.sent) return known.message
      // A message that couldn't be stored isn't shown as if it were.
      if (!known) return
      const failed = await update.replaceAtEnd(known, {
        ...withPaths(message, {}),
        status: MessageStatus.failed,
      })
      update.news.tellMissed(this.session.paths.asShown(failed))
    })
  }

  private async sendOnlineOnly(message: Message): Promise<Message> {
    const { recvID: userID, groupID, clientMsgID } = message
    this.onlineOnly.add(clientMsgID)
    const args = { message, userID, groupID, isOnlineOnly: true }
    return messageSchema.parse(await this.session.link.call('sendMessage', args))
  }

  private laneOf(conversationID: string) {
    let lane = this.lanes.get(conversationID)
    if (!lane) {
      lane = { keeper: new Keeper(this.session, conversationID), handing: new Turns() }
      this.lanes.set(conversationID, lane)
    }
    return lane
  }
}
