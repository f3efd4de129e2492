import { type PathsOfMessage, withPaths } from '../paths'
import type { Message } from '../records'

/** Which files of this page the own messages came from. The store can't keep that: paths end with their page. */
export class Paths {
  private readonly known = new Map<string, PathsOfMessage>()

  has(clientMsgID: string): boolean {
    return this.known.has(clientMsgID)
  }

  set(clientMsgID: string, paths: PathsOfMessage) {
    if (Object.keys(paths).length > 0) this.known.set(clientMsgID, paths)
  }

  asShown(message: Message): Message {
    const paths = this.known.get(message.clientMsgID)
    return paths ? withPaths(message, paths) : message
  }
}
