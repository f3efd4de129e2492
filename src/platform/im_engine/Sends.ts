import type { Quality } from '../compress'
import { uuid } from '../device/uuid'
import { localFiles } from '../files/localFiles'
import { Turns } from '../state/Turns'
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
import { addresses } from './media/addresses'
import { shrink } from './media/shrink'
import { upload } from './media/upload'
import { type PathField, pathsOf, withPaths } from './paths'
import { type Message, messageSchema, plainMessageSchema } from './records'
import type { Session } from './Session'
import { within } from './store/ranges'
import { fileOf, type KeptFile } from './store/tables'

/** A message without an answer is repeated for this long. */
const PATIENCE_MS = 30_000

type SendArguments = Parameters<ImEngine['sendMessage']>[0]

interface Send {
  answer: Promise<Message>
  ending: AbortController
}

/** Messages on their way. Those to one conversation reach the server in the order of the calls. */
export class Sends {
  private readonly running = new Map<string, Send>()
  private readonly lanes = new Map<string, { storing: Turns; handing: Turns }>()
  private readonly dropped = new Set<string>()
  private readonly onlineOnly = new Set<string>()

  constructor(private readonly session: Session) {}

  isRunning(clientMsgID: string): boolean {
    return this.running.has(clientMsgID)
  }

  /** It was deleted while it was on its way. The server may have got it all the same. */
  isDropped(clientMsgID: string): boolean {
    return this.dropped.has(clientMsgID)
  }

  /** This device has sent it to those who are linked: what comes back of it is for the user's other ones. */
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

  /** What was handed over until now is in the store. */
  async areStored(conversationID: string) {
    await this.lanes.get(conversationID)?.storing.take(async () => {})
  }

  /** The message was deleted: it goes no further. */
  drop(clientMsgID: string) {
    const send = this.running.get(clientMsgID)
    if (!send) return
    this.dropped.add(clientMsgID)
    send.ending.abort()
  }

  end() {
    for (const { ending } of this.running.values()) ending.abort()
  }

  private addressed({ message, userID = '', groupID = '' }: SendArguments): Message {
    const read = plainMessageSchema.safeParse(message)
    if (!read.success || !read.data.clientMsgID || !userID === !groupID) {
      throw new ImError(ErrorCode.badArguments)
    }
    // It was written before somebody else signed in.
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

  private async deliver(
    message: Message,
    { quality, behind }: SendArguments,
    signal: AbortSignal,
  ): Promise<Message> {
    const { clientMsgID, recvID, groupID, contentType } = message
    const conversationID = groupID
      ? groupConversationID(groupID)
      : singleConversationID(this.session.userID, recvID)
    const lane = this.laneOf(conversationID)
    const paths = pathsOf(message)
    this.session.paths.set(clientMsgID, paths)
    const first = behind && this.running.get(behind)?.answer
    try {
      const stored = lane.storing.take(() => this.store(conversationID, message, quality, signal))
      const ready = stored.then((files) => this.uploadAll(message, files, signal))
      ready.catch(() => {})
      const isLarge = contentType === ContentType.video || contentType === ContentType.file
      // Others need not wait until these are uploaded.
      if (isLarge) await ready
      if (first) await first.catch(() => {})
      const { answer } = await lane.handing.take(async () => {
        await ready
        return { answer: this.hand(message, signal) }
      })
      return withPaths(await answer, paths)
    } catch (error) {
      if (signal.aborted) throw new ImError(this.session.isOver ? ErrorCode.notLoggedIn : ErrorCode.notFound)
      await this.markFailed(conversationID, message)
      throw error
    }
  }

  /** Keeps the message and its files as they are now: from here on they outlive the page. */
  private async store(
    conversationID: string,
    message: Message,
    quality: Quality | undefined,
    signal: AbortSignal,
  ): Promise<KeptFile[]> {
    const { clientMsgID } = message
    const missing = (Object.entries(pathsOf(message)) as [PathField, string][]).filter(
      ([field]) => !addresses[field].get(message),
    )
    // Of a message that is sent again they are here.
    const known = missing.length > 0 ? await this.filesOf(conversationID, clientMsgID) : []
    const fresh: KeptFile[] = []
    for (const [path, address] of missing) {
      if (known.some((file) => file.path === path)) continue
      const file = await localFiles.at(address)
      if (!file) throw new ImError(ErrorCode.badArguments)
      const bytes = new Blob([file], file)
      fresh.push({ conversationID, clientMsgID, path, name: file.name, bytes, quality })
    }
    await this.session.change(async (update) => {
      signal.throwIfAborted()
      const stored = await update.tx.messageByID(clientMsgID)
      if (stored?.message.status === MessageStatus.sent) return
      const { info } = await update.conversation(conversationID)
      const group = message.groupID && (await update.tx.get('groups', message.groupID))
      if (group) message.senderNickname = group.member.nickname
      message.sendTime = Math.max(this.session.now(), info.latestMsgSendTime + 1)
      if (stored) await update.replace(stored, withPaths(message, {}))
      else await update.place(conversationID, withPaths(message, {}))
      for (const file of fresh) update.tx.put('files', file)
    })
    return [...known, ...fresh].filter(({ path }) => missing.some(([field]) => field === path))
  }

  private filesOf(conversationID: string, clientMsgID: string): Promise<KeptFile[]> {
    return this.session.store.read(['files'], (tx) => tx.getAll('files', within(conversationID, clientMsgID)))
  }

  private async uploadAll(message: Message, files: KeptFile[], signal: AbortSignal) {
    const { apiAddr, token } = this.session
    const uploads = files.map(async (kept) => {
      const { path: field, quality } = kept
      const taken = fileOf(kept)
      const file = quality ? await shrink({ message, field, file: taken, quality }) : taken
      const name = (field === 'filePath' && message.fileElem?.fileName) || file.name
      addresses[field].set(message, await upload({ apiAddr, token, file, name, life: signal }))
    })
    await Promise.all(uploads)
  }

  private async hand(message: Message, signal: AbortSignal): Promise<Message> {
    signal.throwIfAborted()
    const { recvID: userID, groupID } = message
    const { link } = this.session
    const args = { message: withPaths(message, {}), userID, groupID }
    const id = uuid()
    signal.addEventListener('abort', () => link.giveUp(id))
    return messageSchema.parse(await link.call('sendMessage', args, PATIENCE_MS, id))
  }

  private async markFailed(conversationID: string, message: Message) {
    const failed = { ...withPaths(message, {}), status: MessageStatus.failed }
    await this.session.change(async (update) => {
      const known = await update.tx.messageByID(message.clientMsgID)
      if (known?.message.status === MessageStatus.sent) return
      if (known) await update.replace(known, failed)
      else await update.place(conversationID, failed)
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
    if (!lane) this.lanes.set(conversationID, (lane = { storing: new Turns(), handing: new Turns() }))
    return lane
  }
}
