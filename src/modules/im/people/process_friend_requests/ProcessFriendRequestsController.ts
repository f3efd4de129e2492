/*
 * Loads and extends the message thread of one friend request, and settles the request by accepting
 * or refusing it. While the stored thread is empty, the request's own text stands in for it, and
 * the turn to reply is worked out from whichever is shown. Replying and answering each have a flag
 * that turns a second tap away. A settled request closes the page with 1 or -1, whatever the user
 * wanted, while a failure leaves it open.
 */
import { observable, observableRef } from 'mobx'
import * as z from 'zod/mini'
import { Apis } from '@/api/Apis'
import { id, listOf, text } from '@/api/records/atoms'
import { toast } from '@/design/overlay/feedback'
import { showRing } from '@/design/overlay/showRing'
import { whileLoading } from '@/design/overlay/whileLoading'
import { imTexts } from '@/design/strings/imTexts'
import { ImError, imEngine } from '@/platform/im_engine'
import { ErrorCode } from '@/platform/im_engine/codes'
import type { FriendApplicationInfo } from '@/platform/im_engine/records'
import { OpenPage } from '@/platform/navigation'
import { find, type Lifecycle } from '@/platform/registry'
import { Newest } from '@/platform/state/Newest'
import { otherParty } from '../friend_requests/otherParty'
import { sentReplies } from '../friend_requests/sentReplies'

const ThreadMessage = z.object({ userId: id, msg: text })
type ThreadMessage = z.infer<typeof ThreadMessage>

/** One friend request: the messages that the two people write about it, and the answer. */
export class ProcessFriendRequestsController implements Lifecycle {
  /** Oldest first. */
  @observableRef accessor thread: ThreadMessage[] = []
  @observable accessor lastReplyMsg = ''
  @observable accessor isReplying = false
  /** A reply that couldn't be sent, for the next attempt. */
  unsentReply = ''

  readonly partner: ReturnType<typeof otherParty>
  private readonly page = find(OpenPage)
  /**
   * Several loads can overlap, from opening, refreshing and replying, so all of them go through
   * this one object.
   */
  private readonly loads = new Newest()
  private isHandling = false

  constructor(readonly applicationInfo: FriendApplicationInfo) {
    this.partner = otherParty(applicationInfo)
  }

  onInit() {
    void this.loadThread()
  }

  /** The messages about the request. If nobody has replied yet, only the text of the request. */
  get messages(): ThreadMessage[] {
    const { fromUserID, reqMsg } = this.applicationInfo
    return this.thread.length ? this.thread : [{ userId: fromUserID, msg: reqMsg }]
  }

  /**
   * A request without text still shows its thread once a reply has been tried in this session.
   */
  get hasMessages() {
    return this.applicationInfo.reqMsg.trim() !== '' || this.lastReplyMsg !== ''
  }

  /** The two people take turns: whoever has written last has to wait. */
  get mayReply() {
    return !this.isReplying && this.messages.at(-1)?.userId !== imEngine.userID
  }

  nameOf(userID: string): string {
    const { fromUserID, fromNickname, toUserID, toNickname } = this.applicationInfo
    // The user's own ID comes first, so either side of the request can be "you". Others get their
    // nickname, or their ID if it is blank or they aren't part of the request.
    if (userID === imEngine.userID) return imTexts.you
    const nickname = { [fromUserID]: fromNickname, [toUserID]: toNickname }[userID]
    return nickname?.trim() ? nickname : userID
  }

  async loadThread() {
    const thread = await this.loads.of(Apis.imFindFriendMsgRecord({ id: this.threadID }))
    // Without a result for this load, the messages already shown stay.
    if (thread === undefined) return
    this.thread = Array.isArray(thread) ? z.parse(listOf(ThreadMessage), thread) : []
  }

  async sendReply(text: string) {
    const msg = text.trim()
    if (!msg || this.isReplying) return
    // Set before the first `await`, so a second tap in the meantime returns above. It also hides
    // the reply button through `mayReply`.
    this.isReplying = true
    this.unsentReply = text
    this.lastReplyMsg = msg
    try {
      // The stored thread doesn't contain the request's text yet. The first reply therefore writes
      // both, such as 我是小美 and 你好, and later ones add just themselves.
      const isFirst = !this.thread.length
      const reply = { userId: imEngine.userID, msg }
      const reqMsg = isFirst ? [...this.messages, reply] : [reply]
      await Apis.imAddFriendMsgRecord({ id: this.threadID, add: isFirst, reqMsg }, { form: this })
      // Reached only if the call succeeded. Otherwise the text stays as it was typed, and the
      // dialog can offer it again.
      this.unsentReply = ''
      sentReplies.add(this.applicationInfo, msg)
      await this.loadThread()
    } finally {
      this.isReplying = false
    }
  }

  acceptFriendApplication() {
    // The method is passed on without its object, so it must not depend on `this`.
    return this.handle(1, imEngine.acceptFriendApplication, imTexts.addSuccessfully, imTexts.addFailed)
  }

  refuseFriendApplication() {
    return this.handle(-1, imEngine.refuseFriendApplication, imTexts.rejectSuccessfully, imTexts.rejectFailed)
  }

  private async handle(
    wanted: 1 | -1,
    request: (userID: string) => Promise<void>,
    success: string,
    failure: string,
  ) {
    if (this.isHandling) return
    this.isHandling = true
    try {
      const result = await whileLoading(() => this.answer(wanted, request), { look: showRing })
      // If the user wants to accept (1) but the request was refused elsewhere (-1), the last text
      // is shown. If he wants to refuse and they are friends by now, it is the middle one.
      toast(result === wanted ? success : result === 1 ? '对方已经是您的好友' : '该好友申请已经处理过了')
      this.page.close(result)
    } catch (error) {
      console.warn('Answering a friend request:', error)
      toast(failure)
    } finally {
      this.isHandling = false
    }
  }

  /**
   * Answers the request and returns how it was settled. Another phone of the user may have been faster. The applicant
   * may also have accepted a request from this user.
   */
  private async answer(wanted: 1 | -1, request: (userID: string) => Promise<void>): Promise<1 | -1> {
    const { fromUserID } = this.applicationInfo
    try {
      await request(fromUserID)
      return wanted
    } catch (error) {
      // Any other error means that the request isn't settled, so it goes on to `handle`, which
      // reports it and keeps the page open.
      if (!(error instanceof ImError) || error.code !== ErrorCode.alreadyHandled) throw error
      // The error doesn't tell which way it went, but the friend list does. Blocked friends are
      // asked for as well, since they are still friends.
      const friends = await imEngine.getFriendsInfo({ userIDList: [fromUserID], filterBlack: false })
      return friends.length ? 1 : -1
    }
  }

  private get threadID() {
    const { fromUserID, toUserID } = this.applicationInfo
    // The applicant comes first, so requests in opposite directions have separate threads:
    // 1004:1001 is not 1001:1004.
    return `${fromUserID}:${toUserID}`
  }
}
