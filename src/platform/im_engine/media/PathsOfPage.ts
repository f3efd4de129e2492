import { localFiles } from '../../files/localFiles'
import { fileOf } from '../../files/storedBytes'
import { MessageStatus } from '../codes'
import type { Message } from '../records'
import { within } from '../store/ranges'
import type { Transaction } from '../store/Transaction'
import { type PathsOfMessage, withPaths } from './pathsOfMessage'

/** Which files of this page the own messages came from. The store can't keep that: paths end with their page. */
export class PathsOfPage {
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

  /** Nobody shows these messages any more. Files of sent ones leave the memory: they lie on the server. */
  release(messages: Message[]) {
    for (const { clientMsgID, status } of messages) {
      const paths = status === MessageStatus.sent && this.known.get(clientMsgID)
      if (!paths) continue
      for (const path of Object.values(paths)) localFiles.release(path)
      this.known.delete(clientMsgID)
    }
  }

  asShown(message: Message): Message {
    const paths = this.known.get(message.clientMsgID)
    return paths ? withPaths(message, paths) : message
  }
}
