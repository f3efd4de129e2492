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
import { upload } from './media/upload'
import { type PathField, pathsOf, withPaths } from './paths'
import { type Message, messageSchema, plainMessageSchema } from './records'
import type { Session } from './Session'

/** A message without an answer is repeated for this long. */
const PATIENCE_MS = 30_000

/** Messages on their way. Those to one conversation reach the server in the order of the calls. */
export class Sends {
  private readonly running = new Map<string, Promise<Message>>()
  private readonly lanes = new Map<string, { storing: Turns; handing: Turns }>()

  constructor(private readonly session: Session) {}

  isRunning(clientMsgID: string): boolean {
    return this.running.has(clientMsgID)
  }

  /** A second call for a message on its way waits for the same answer. */
  send(given: Parameters<ImEngine['sendMessage']>[0]): Promise<Message> {
    const message = this.addressed(given)
    if (given.isOnlineOnly) return this.sendOnlineOnly(message)
    const known = this.running.get(message.clientMsgID)
    if (known) return known
    const sending = this.deliver(message).finally(() => this.running.delete(message.clientMsgID))
    this.running.set(message.clientMsgID, sending)
    return sending
  }

  private addressed({ message, userID = '', groupID = '' }: Parameters<ImEngine['sendMessage']>[0]): Message {
    const read = plainMessageSchema.safeParse(message)
    if (!read.success || !read.data.clientMsgID || !userID === !groupID) {
      throw new ImError(ErrorCode.badArguments)
    }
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

  private async deliver(message: Message): Promise<Message> {
    const { clientMsgID, recvID, groupID, contentType } = message
    const conversationID = groupID
      ? groupConversationID(groupID)
      : singleConversationID(this.session.userID, recvID)
    const lane = this.laneOf(conversationID)
    const paths = pathsOf(message)
    this.session.paths.set(clientMsgID, paths)
    try {
      const stored = lane.storing.take(() => this.store(conversationID, message))
      const ready = stored.then((files) => this.uploadAll(message, files))
      ready.catch(() => {})
      const isLarge = contentType === ContentType.video || contentType === ContentType.file
      // Others need not wait until these are uploaded.
      if (isLarge) await ready
      const { answer } = await lane.handing.take(async () => {
        await ready
        return { answer: this.hand(message) }
      })
      return withPaths(await answer, paths)
    } catch (error) {
      if (!this.session.isOver) await this.markFailed(conversationID, message)
      throw error
    }
  }

  private async store(conversationID: string, message: Message): Promise<Map<PathField, File>> {
    const files = new Map<PathField, File>()
    for (const [field, path] of Object.entries(pathsOf(message)) as [PathField, string][]) {
      if (addresses[field].get(message)) continue
      const file = await localFiles.at(path)
      if (!file) throw new ImError(ErrorCode.badArguments)
      files.set(field, file)
    }
    await this.session.change(async (update) => {
      const known = await update.tx.messageByID(message.clientMsgID)
      if (known?.message.status === MessageStatus.sent) return
      const { info } = await update.conversation(conversationID)
      const group = message.groupID && (await update.tx.get('groups', message.groupID))
      if (group) message.senderNickname = group.member.nickname
      message.sendTime = Math.max(this.session.now(), info.latestMsgSendTime + 1)
      if (known) await update.replace(known, withPaths(message, {}))
      else await update.place(conversationID, withPaths(message, {}))
      for (const [path, file] of files) {
        const { clientMsgID } = message
        update.tx.put('files', {
          conversationID,
          clientMsgID,
          path,
          name: file.name,
          bytes: new Blob([file], file),
        })
      }
    })
    return files
  }

  private async uploadAll(message: Message, files: Map<PathField, File>) {
    const { apiAddr, token, life } = this.session
    const uploads = [...files].map(async ([field, file]) => {
      const name = (field === 'filePath' && message.fileElem?.fileName) || file.name
      addresses[field].set(message, await upload({ apiAddr, token, file, name, life }))
    })
    await Promise.all(uploads)
  }

  private async hand(message: Message): Promise<Message> {
    const { recvID: userID, groupID } = message
    const args = { message: withPaths(message, {}), userID, groupID }
    return messageSchema.parse(await this.session.link.call('sendMessage', args, PATIENCE_MS))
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
    const { recvID: userID, groupID } = message
    const args = { message, userID, groupID, isOnlineOnly: true }
    return messageSchema.parse(await this.session.link.call('sendMessage', args))
  }

  private laneOf(conversationID: string) {
    let lane = this.lanes.get(conversationID)
    if (!lane) this.lanes.set(conversationID, (lane = { storing: new Turns(), handing: new Turns() }))
    return lane
  }
}
