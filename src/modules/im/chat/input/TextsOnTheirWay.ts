import { imEngine } from '@/platform/im_engine'
import type { Message } from '@/platform/im_engine/records'
import { preferences } from '@/platform/preferences/preferences'
import type { ChatController } from '../ChatController'
import { type Written, writtenIn } from '../messages/writtenIn'

interface Sent {
  clientMsgID: string
  written: Written
}

/**
 * The texts that were sent from a chat and aren't in the engine's store yet. A slow phone needs some tenths of a second
 * for that, and the page may be loaded anew meanwhile. So they are also kept here, and show in the chat at once.
 */
export class TextsOnTheirWay {
  constructor(private readonly chat: ChatController) {}

  add(message: Message) {
    const written = writtenIn(message)
    if (written) this.keep([...this.all, { clientMsgID: message.clientMsgID, written }])
  }

  /** The message is in the store, or the user doesn't want it any more. */
  remove(clientMsgID: string) {
    const { all } = this
    const rest = all.filter((sent) => sent.clientMsgID !== clientMsgID)
    if (rest.length < all.length) this.keep(rest)
  }

  /** Those that a former page has sent and that never reached the store. */
  async findLost(): Promise<Sent[]> {
    const { all } = this
    const { conversationID } = this.chat.conversationInfo
    const areStored = await Promise.all(
      all.map(({ clientMsgID }) => imEngine.hasMessage({ conversationID, clientMsgID })),
    )
    for (const [at, { clientMsgID }] of all.entries()) if (areStored[at]) this.remove(clientMsgID)
    return all.filter((_, at) => !areStored[at])
  }

  private get key() {
    return `${imEngine.userID}_sending_${this.chat.conversationInfo.conversationID}`
  }

  private get all(): Sent[] {
    return preferences.get<Sent[]>(this.key) ?? []
  }

  private keep(texts: Sent[]) {
    if (texts.length) preferences.set(this.key, texts)
    else preferences.remove(this.key)
  }
}
