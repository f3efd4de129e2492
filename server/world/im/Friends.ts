import { ContentType, ErrorCode, HandleResult, singleConversationID } from '@/platform/im_engine/codes'
import { ImError } from '@/platform/im_engine/ImError'
import type { BlacklistInfo, FriendApplicationInfo, FriendInfo } from '@/platform/im_engine/records'
import type { Messaging } from './Messaging'
import { type ApplicationsPage, pageOfApplications } from './pageOfApplications'

interface Friendship {
  remark: string
  createTime: number
  operatorUserID: string
}

/** Friendships, the requests that lead to them, and each user's blacklist. */
export class Friends {
  private readonly friends = new Map<string, Map<string, Friendship>>()
  private readonly blocked = new Map<string, Map<string, number>>()
  /** Oldest first. */
  private applications: FriendApplicationInfo[] = []

  constructor(private readonly im: Messaging) {}

  areFriends(one: string, other: string): boolean {
    return this.friends.get(one)?.has(other) ?? false
  }

  idsOf(userID: string): string[] {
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
    if (this.hasBlocked(toUserID, userID)) throw new ImError(ErrorCode.blacklisted)
    if (!allowAddFriend) throw new ImError(ErrorCode.refusesRequests)

    const [from, to] = [this.im.people.info(userID), this.im.people.info(toUserID)]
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
      handlerUserID: '',
      handleMsg: '',
      handleTime: 0,
      ex: '',
    }
    this.applications.push(application)
    this.im.logs.add([userID, toUserID], 'friendApplicationAdded', { ...application })
  }

  accept(userID: string, applicantID: string) {
    this.im.people.account(applicantID)
    this.settle(this.mustWait(applicantID, userID), HandleResult.accepted)
    const opposite = this.waiting(userID, applicantID)
    if (opposite) this.settle(opposite, HandleResult.accepted)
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
    return this.applications.findLast((one) => one.fromUserID === fromUserID && one.toUserID === toUserID)
  }

  // ---- friends ----

  /** `operatorID` has accepted: the note in their chat is his. */
  befriend(userID: string, operatorID: string) {
    const createTime = this.im.now()
    for (const [owner, friend] of both(userID, operatorID)) {
      mapOf(this.friends, owner).set(friend, { remark: '', createTime, operatorUserID: operatorID })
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
    const friendship = this.friends.get(userID)?.get(friendID)
    if (!friendship) throw new ImError(ErrorCode.notFriends)
    if (friendship.remark === remark) return
    friendship.remark = remark
    this.im.logs.add([userID], 'friendInfoChanged', this.info(userID, friendID))
  }

  delete(userID: string, friendID: string) {
    if (!this.areFriends(userID, friendID)) throw new ImError(ErrorCode.notFriends)
    for (const [owner, friend] of both(userID, friendID)) {
      const info = this.info(owner, friend)
      this.friends.get(owner)?.delete(friend)
      this.im.logs.add([owner], 'friendDeleted', info)
    }
  }

  /** Updates friends' records after a user has changed his name or his picture. */
  onProfileChange(userID: string) {
    for (const friend of this.idsOf(userID)) {
      this.im.logs.add([friend], 'friendInfoChanged', this.info(friend, userID))
    }
  }

  /** Removes everything that belongs to an account that is being closed. */
  forget(userID: string) {
    for (const friend of this.idsOf(userID)) this.delete(userID, friend)
    for (const owner of this.blocked.keys()) this.unblock(owner, userID)
    const own = this.applications.filter((one) => one.fromUserID === userID || one.toUserID === userID)
    for (const application of own) this.deleteRequest(application)
  }

  // ---- blacklist ----

  block(userID: string, otherID: string) {
    if (otherID === userID) throw new ImError(ErrorCode.oneself)
    this.im.people.account(otherID)
    if (this.hasBlocked(userID, otherID)) return
    mapOf(this.blocked, userID).set(otherID, this.im.now())
    this.im.logs.add([userID], 'blacklistAdded', this.blockedInfo(userID, otherID))
  }

  unblock(userID: string, otherID: string) {
    if (!this.hasBlocked(userID, otherID)) return
    const info = this.blockedInfo(userID, otherID)
    this.blocked.get(userID)?.delete(otherID)
    this.im.logs.add([userID], 'blacklistDeleted', info)
  }

  private info(ownerUserID: string, friendUserID: string): FriendInfo {
    const { nickname, faceURL } = this.im.people.info(friendUserID)
    const friendship = this.friends.get(ownerUserID)!.get(friendUserID)!
    return {
      ownerUserID,
      userID: friendUserID,
      friendUserID,
      nickname,
      faceURL,
      addSource: 0,
      ex: '',
      ...friendship,
    }
  }

  private blockedInfo(ownerUserID: string, blockUserID: string): BlacklistInfo {
    const { nickName, avatarUrl, gender } = this.im.people.account(blockUserID)
    return {
      ownerUserID,
      blockUserID,
      userID: blockUserID,
      nickname: nickName,
      faceURL: avatarUrl,
      gender,
      createTime: this.blocked.get(ownerUserID)!.get(blockUserID)!,
      addSource: 0,
      operatorUserID: ownerUserID,
      ex: '',
    }
  }

  private deleteRequest(application: FriendApplicationInfo) {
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
    const application = this.waiting(fromUserID, toUserID)
    if (!application) throw new ImError(ErrorCode.alreadyHandled)
    return application
  }

  private settle(application: FriendApplicationInfo, handleResult: 1 | -1) {
    Object.assign(application, {
      handleResult,
      handlerUserID: application.toUserID,
      handleTime: this.im.now(),
    })
    const kind = handleResult === 1 ? 'friendApplicationAccepted' : 'friendApplicationRejected'
    this.im.logs.add([application.fromUserID, application.toUserID], kind, { ...application })
  }
}

const both = (one: string, other: string) =>
  [
    [one, other],
    [other, one],
  ] as const

function mapOf<Value>(maps: Map<string, Map<string, Value>>, key: string): Map<string, Value> {
  let map = maps.get(key)
  if (!map) maps.set(key, (map = new Map()))
  return map
}
