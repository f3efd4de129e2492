/*
 * Keeps in memory who is friends with whom, which requests were made and who has blocked whom. A
 * request comes in through `apply`, waits, and is settled by `accept` or `refuse`; accepting ends
 * in `befriend`, which writes the friendship down for both sides. Changes go to `im.logs` for the
 * users whose data they touch, and a new friendship also puts a notice into the chat of the two.
 * The user actions make their checks first, so a refusal leaves the state as it was.
 */
import { ContentType, ErrorCode, HandleResult, singleConversationID } from '@/platform/im_engine/codes'
import { ImError } from '@/platform/im_engine/ImError'
import type { FriendApplicationInfo, FriendInfo } from '@/platform/im_engine/records'
import type { Messaging } from './Messaging'
import { type ApplicationsPage, pageOfApplications } from './pageOfApplications'

/** Friendships, the requests that lead to them, and each user's blacklist. */
export class Friends {
  /** By user and friend: the user's own name for the friend. */
  private readonly friends = new Map<string, Map<string, string>>()
  /**
   * By user: the people whom that user has blocked. It works one way, so a block by one says
   * nothing about the other.
   */
  private readonly blocked = new Map<string, Set<string>>()
  /** Oldest first. */
  private applications: FriendApplicationInfo[] = []

  constructor(private readonly im: Messaging) {}

  areFriends(one: string, other: string): boolean {
    // One direction is enough to look at, because `befriend` and `delete` change both.
    return this.friends.get(one)?.has(other) ?? false
  }

  idsOf(userID: string): string[] {
    // A fresh array, so `forget` can delete friendships while it loops over the ids.
    return [...(this.friends.get(userID)?.keys() ?? [])]
  }

  hasBlocked(userID: string, otherID: string): boolean {
    return this.blocked.get(userID)?.has(otherID) ?? false
  }

  // ---- requests ----

  apply(userID: string, { toUserID, reqMsg }: { toUserID: string; reqMsg: string }) {
    if (toUserID === userID) throw new ImError(ErrorCode.oneself)
    const { allowAddFriend } = this.im.people.account(toUserID)
    if (this.areFriends(userID, toUserID)) throw new ImError(ErrorCode.alreadyFriends)
    // What counts here is whether the person asked has blocked the applicant, not the other way
    // round.
    if (this.hasBlocked(toUserID, userID)) throw new ImError(ErrorCode.blacklisted)
    if (!allowAddFriend) throw new ImError(ErrorCode.refusesRequests)

    const [from, to] = [this.im.people.info(userID), this.im.people.info(toUserID)]
    // An unanswered request is replaced, so at most one waits for each direction. Answered ones
    // stay in the list as history.
    const old = this.waiting(userID, toUserID)
    if (old) this.deleteRequest(old)
    const application: FriendApplicationInfo = {
      fromUserID: userID,
      fromNickname: from.nickname,
      fromFaceURL: from.faceURL,
      toUserID,
      toNickname: to.nickname,
      toFaceURL: to.faceURL,
      handleResult: HandleResult.waiting,
      reqMsg,
      createTime: this.im.now(),
    }
    this.applications.push(application)
    // The logs get a copy, because `settle` later changes this very object.
    this.im.logs.add([userID, toUserID], 'friendApplicationAdded', { ...application })
  }

  accept(userID: string, applicantID: string) {
    this.im.people.account(applicantID)
    this.settle(this.mustWait(applicantID, userID), HandleResult.accepted)
    // Both may have asked each other. The opposite request is settled too, or it would go on
    // waiting between two people who are friends already.
    const opposite = this.waiting(userID, applicantID)
    if (opposite) this.settle(opposite, HandleResult.accepted)
    // The applicant comes first and the accepting user second, since `befriend` takes its second
    // argument as the sender of the notice.
    this.befriend(applicantID, userID)
  }

  refuse(userID: string, applicantID: string) {
    this.settle(this.mustWait(applicantID, userID), HandleResult.refused)
  }

  received(userID: string, page: ApplicationsPage): FriendApplicationInfo[] {
    return pageOfApplications(
      this.applications.filter((one) => one.toUserID === userID),
      page,
    )
  }

  sent(userID: string, page: ApplicationsPage): FriendApplicationInfo[] {
    return pageOfApplications(
      this.applications.filter((one) => one.fromUserID === userID),
      page,
    )
  }

  /** The newest friend request from one person to another, answered or not. */
  newestRequest(fromUserID: string, toUserID: string): FriendApplicationInfo | undefined {
    // Requests are pushed at the end, so the last match is the newest.
    return this.applications.findLast((one) => one.fromUserID === fromUserID && one.toUserID === toUserID)
  }

  // ---- friends ----

  /** `operatorID` has accepted: the note in their chat is from them. */
  befriend(userID: string, operatorID: string) {
    // Each side gets an own entry with an empty remark, and a log with the record of the other
    // person. The entry has to be set before `info` reads it.
    for (const [owner, friend] of both(userID, operatorID)) {
      this.friendsOf(owner).set(friend, '')
      this.im.logs.add([owner], 'friendAdded', this.info(owner, friend))
    }
    this.im.messages.notice({
      conversationID: singleConversationID(userID, operatorID),
      sendID: operatorID,
      recvID: userID,
      contentType: ContentType.friendAdded,
      detail: {},
    })
  }

  setRemark(userID: string, friendID: string, remark: string) {
    if (!this.areFriends(userID, friendID)) throw new ImError(ErrorCode.notFriends)
    const friends = this.friendsOf(userID)
    // The same remark again causes no log.
    if (friends.get(friendID) === remark) return
    friends.set(friendID, remark)
    this.im.logs.add([userID], 'friendInfoChanged', this.info(userID, friendID))
  }

  delete(userID: string, friendID: string) {
    if (!this.areFriends(userID, friendID)) throw new ImError(ErrorCode.notFriends)
    for (const [owner, friend] of both(userID, friendID)) {
      // The record is read before the entry goes, because `info` takes the remark from that entry.
      const info = this.info(owner, friend)
      this.friends.get(owner)?.delete(friend)
      this.im.logs.add([owner], 'friendDeleted', info)
    }
  }

  /** Updates friends' records after a user has changed their name or picture. */
  onProfileChange(userID: string) {
    // Friendship is stored on both sides, so the user's own list names everybody who holds a
    // record of them. Each friend's log keeps the remark that this friend has chosen.
    for (const friend of this.idsOf(userID)) {
      this.im.logs.add([friend], 'friendInfoChanged', this.info(friend, userID))
    }
  }

  /** Removes everything that belongs to an account that is being closed. */
  forget(userID: string) {
    // Friendships end through `delete`, so the former friends' logs hear of it as well.
    for (const friend of this.idsOf(userID)) this.delete(userID, friend)
    // Goes through everybody's blacklist; `unblock` does nothing where the user isn't on it.
    for (const owner of this.blocked.keys()) this.unblock(owner, userID)
    const own = this.applications.filter((one) => one.fromUserID === userID || one.toUserID === userID)
    for (const application of own) this.deleteRequest(application)
  }

  // ---- blacklist ----

  block(userID: string, otherID: string) {
    if (otherID === userID) throw new ImError(ErrorCode.oneself)
    this.im.people.account(otherID)
    if (this.hasBlocked(userID, otherID)) return
    // Builds a new set from the old one. Where the user has blocked nobody yet, `new
    // Set(undefined)` is simply empty.
    this.blocked.set(userID, new Set(this.blocked.get(userID)).add(otherID))
    this.im.logs.add([userID], 'blacklistAdded', this.im.people.info(otherID))
  }

  unblock(userID: string, otherID: string) {
    if (!this.hasBlocked(userID, otherID)) return
    this.blocked.get(userID)?.delete(otherID)
    this.im.logs.add([userID], 'blacklistDeleted', this.im.people.info(otherID))
  }

  private info(userID: string, friendID: string): FriendInfo {
    const { nickname, faceURL } = this.im.people.info(friendID)
    // The two must be friends when this is called: the `!` relies on an entry for the remark,
    // which may be "" but not absent.
    return { userID: friendID, nickname, faceURL, remark: this.friendsOf(userID).get(friendID)! }
  }

  private friendsOf(userID: string): Map<string, string> {
    let friends = this.friends.get(userID)
    // Creates the map at the first use, so callers can write to it at once.
    if (!friends) this.friends.set(userID, (friends = new Map()))
    return friends
  }

  private deleteRequest(application: FriendApplicationInfo) {
    // Compares the object itself, so other requests between the same two people stay.
    this.applications = this.applications.filter((one) => one !== application)
    this.im.logs.add([application.fromUserID, application.toUserID], 'friendApplicationDeleted', application)
  }

  private waiting(fromUserID: string, toUserID: string): FriendApplicationInfo | undefined {
    return this.applications.find(
      (one) =>
        one.fromUserID === fromUserID &&
        one.toUserID === toUserID &&
        one.handleResult === HandleResult.waiting,
    )
  }

  private mustWait(fromUserID: string, toUserID: string): FriendApplicationInfo {
    // Answered requests don't count, so accepting or refusing a second time ends in
    // `alreadyHandled`.
    const application = this.waiting(fromUserID, toUserID)
    if (!application) throw new ImError(ErrorCode.alreadyHandled)
    return application
  }

  private settle(application: FriendApplicationInfo, handleResult: 1 | -1) {
    // Changes the request in place: it keeps its position in the list and from now on `waiting`
    // passes over it.
    application.handleResult = handleResult
    const kind = handleResult === 1 ? 'friendApplicationAccepted' : 'friendApplicationRejected'
    this.im.logs.add([application.fromUserID, application.toUserID], kind, { ...application })
  }
}

/**
 * Both directions of a pair: "a" and "b" give ["a", "b"] and ["b", "a"]. As a `const` it exists
 * only once the module has loaded, which is early enough for methods that are called later.
 */
const both = (one: string, other: string) =>
  [
    [one, other],
    [other, one],
  ] as const
