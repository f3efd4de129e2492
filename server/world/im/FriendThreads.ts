import { ErrorCode } from '@/platform/im_engine/codes'
import { ImError } from '@/platform/im_engine/ImError'
import type { Messaging } from './Messaging'

interface ThreadMessage {
  userId: string
  msg: string
}

/**
 * What an applicant and the person asked write to each other before they are friends. Two people have one thread for
 * each direction, whatever becomes of the requests; its id is "applicant:asked".
 */
export class FriendThreads {
  private readonly threads = new Map<string, ThreadMessage[]>()

  constructor(private readonly im: Messaging) {}

  /** Oldest first. */
  read(userID: string, id: string): ThreadMessage[] {
    this.partiesOf(id, userID)
    return this.threads.get(id) ?? []
  }

  /**
   * Everybody writes under their own name. Only where the person asked begins the thread, the text of the request comes
   * first: it is taken from the request itself.
   */
  write(userID: string, id: string, messages: ThreadMessage[]) {
    const [applicant, asked] = this.partiesOf(id, userID)
    const reply = messages.at(-1)
    const quotes = messages.slice(0, -1)
    const mayQuote =
      userID === asked && quotes.length <= 1 && quotes.every(({ userId }) => userId === applicant)
    if (reply?.userId !== userID || (quotes.length && !mayQuote)) throw new ImError(ErrorCode.notAllowed)

    const thread = this.threads.get(id) ?? []
    const request = this.im.friends.newestRequest(applicant, asked)
    if (quotes.length && !thread.length && request) thread.push({ userId: applicant, msg: request.reqMsg })
    this.threads.set(id, [...thread, reply])
  }

  /** Removes everything that belongs to an account that is being closed. */
  forget(userID: string) {
    for (const id of this.threads.keys()) if (id.split(':').includes(userID)) this.threads.delete(id)
  }

  private partiesOf(id: string, userID: string): [applicant: string, asked: string] {
    const [applicant = '', asked = '', ...rest] = id.split(':')
    if (rest.length || applicant === asked || (userID !== applicant && userID !== asked)) {
      throw new ImError(ErrorCode.notAllowed)
    }
    this.im.people.account(userID === applicant ? asked : applicant)
    return [applicant, asked]
  }
}
