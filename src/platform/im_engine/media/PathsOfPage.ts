import { localFiles } from '../../files/localFiles'
import { fileOf } from '../../files/storedBytes'
import { MessageStatus } from '../codes'
import type { Message } from '../records'
import { within } from '../store/ranges'
import type { Transaction } from '../store/Transaction'
import { type PathsOfMessage, withPaths } from './pathsOfMessage'

/** Which files of this page the own messages came from. The store can't keep that: paths end with their page. */
const KEPT = 6

export class PathsOfPage {
  private readonly idle = new Set<string>()
  private readonly known = new Map<string, PathsOfMessage>()

  set(clientMsgID: string, paths: PathsOfMessage) {
    if (Object.keys(paths).length > 0) this.known.set(clientMsgID, paths)
  }

  /** The page that sent these messages may have gone: this one gets paths of its own to the files kept for them. */
  async recall(tx: Transaction, conversationID: string, messages: Message[]) {
    const unknown = messages.filter(
      ({ status, clientMsgID }) => status !== MessageStatus.sent && !this.known.has(clientMsgID),
    )
    await Promise.all(
      unknown.map(async ({ clientMsgID }) => {
        const files = await tx.getAll('files', within(conversationID, clientMsgID))
        const paths = files.map((file) => [file.path, localFiles.pathOf(fileOf(file))])
        this.set(clientMsgID, Object.fromEntries(paths))
      }),
    )
  }

  /** Nobody shows these messages any more. Of sent ones only the newest files stay in the memory: they show without a network. */
  release(messages: Message[]) {
    for (const { clientMsgID, status } of messages)
      if (status === MessageStatus.sent && this.known.has(clientMsgID)) this.idle.add(clientMsgID)
    for (const clientMsgID of [...this.idle].slice(0, -KEPT)) {
      for (const path of Object.values(this.known.get(clientMsgID) ?? {})) localFiles.release(path)
      this.known.delete(clientMsgID)
      this.idle.delete(clientMsgID)
    }
  }

  asShown(message: Message): Message {
    const paths = this.known.get(message.clientMsgID)
    return paths ? withPaths(message, paths) : message
  }
}
