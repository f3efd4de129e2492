/*
 * Holds the requests to join groups and carries each from waiting to accepted or refused. `Groups`
 * adds them when somebody joins or is invited and approval is needed; `accept` hands the person
 * back to `Groups.enter`. The applicant and the managers of the group at that moment get a log of
 * every change, so a group's members must still be in place when its requests are settled.
 */
import { ErrorCode, HandleResult, Role } from '@/platform/im_engine/codes'
import { ImError } from '@/platform/im_engine/ImError'
import type { GroupApplicationInfo } from '@/platform/im_engine/records'
import type { Group } from './Group'
import type { Messaging } from './Messaging'
import { type ApplicationsPage, pageOfApplications } from './pageOfApplications'

interface Request {
  /**
   * The group itself, not its id, so rights and names are read as they are now and not as they
   * were when somebody asked.
   */
  group: Group
  userID: string
  /**
   * Empty where the person asked to join without an invitation.
   */
  inviterUserID: string
  reqMsg: string
  joinSource: number
  reqTime: number
  handleResult: 0 | 1 | -1
}

/** Requests to join groups in which a manager has to agree. */
export class GroupRequests {
  /** Oldest first. */
  private requests: Request[] = []

  constructor(private readonly im: Messaging) {}

  /** Adds a request. It replaces an earlier one of the same user that nobody has answered. */
  add(
    group: Group,
    asked: Pick<Request, 'userID' | 'reqMsg' | 'joinSource'> & Partial<Pick<Request, 'inviterUserID'>>,
  ) {
    // Keeps at most one waiting request for each user and group, which is what `waiting` relies
    // on.
    const old = this.waiting(group, asked.userID)
    if (old) this.delete(old)
    // `asked` is spread last, so an inviter given there takes the place of the empty default.
    const request: Request = {
      group,
      inviterUserID: '',
      reqTime: this.im.now(),
      handleResult: HandleResult.waiting,
      ...asked,
    }
    this.requests.push(request)
    this.im.logs.add(this.readers(request), 'groupApplicationAdded', this.info(request))
  }

  accept(managerID: string, given: { groupID: string; userID: string }) {
    const request = this.mustWait(managerID, given)
    const { group, userID, joinSource, inviterUserID } = request
    // The person may have been blocked since they asked. This check comes before `settle`, so the
    // request still waits if it fails.
    if (!group.members.has(userID)) group.checkMayEnter(userID)
    this.settle(request, HandleResult.accepted)
    // Somebody can have become a member by another way meanwhile. The request is closed, but
    // entering again would overwrite their member record and with it their role.
    if (group.members.has(userID)) return
    this.im.groups.enter(group, userID, { joinSource, inviterUserID })
  }

  refuse(managerID: string, given: { groupID: string; userID: string }) {
    this.settle(this.mustWait(managerID, given), HandleResult.refused)
  }

  /** Refuses all open requests of a group that is being dismissed. */
  refuseAll(group: Group) {
    // `settle` changes requests in place and leaves the array alone, so looping over it directly
    // works.
    for (const request of this.requests) {
      if (request.group === group && request.handleResult === HandleResult.waiting)
        this.settle(request, HandleResult.refused)
    }
  }

  /** Of all groups that the user manages. Their own requests are among the sent ones. */
  received(userID: string, page: ApplicationsPage): GroupApplicationInfo[] {
    // A dismissed group has no members left, so `roleOf` gives 0 and its requests drop out here.
    const managed = this.requests.filter(
      (request) => request.userID !== userID && request.group.roleOf(userID) >= Role.admin,
    )
    return pageOfApplications(managed, page).map((request) => this.info(request))
  }

  sent(userID: string, page: ApplicationsPage): GroupApplicationInfo[] {
    const own = this.requests.filter((request) => request.userID === userID)
    return pageOfApplications(own, page).map((request) => this.info(request))
  }

  /** Removes everything that belongs to an account that is being closed. */
  forget(userID: string) {
    // The filter makes its own array, while `delete` replaces `requests` in each round.
    for (const own of this.requests.filter((request) => request.userID === userID)) this.delete(own)
  }

  private delete(request: Request) {
    this.requests = this.requests.filter((one) => one !== request)
    this.im.logs.add(this.readers(request), 'groupApplicationDeleted', this.info(request))
  }

  /**
   * Takes the group and the user out of the stored request and puts plain ids and names in. The
   * names are looked up at each call, so lists show the present ones.
   */
  private info({ group, userID, ...request }: Request): GroupApplicationInfo {
    const { nickName, avatarUrl } = this.im.people.account(userID)
    const { groupName, creatorUserID } = group.facts
    const names = { groupName, creatorUserID, nickname: nickName, userFaceURL: avatarUrl }
    return { ...request, ...names, groupID: group.groupID, userID }
  }

  private readers({ group, userID }: Request): string[] {
    return [userID, ...group.managerIDs()]
  }

  private waiting(group: Group, userID: string): Request | undefined {
    return this.requests.find(
      (one) => one.group === group && one.userID === userID && one.handleResult === HandleResult.waiting,
    )
  }

  private mustWait(managerID: string, { groupID, userID }: { groupID: string; userID: string }): Request {
    const group = this.im.groups.get(groupID)
    // The right comes first: who is no manager is refused without learning whether a request
    // waits.
    group.checkRole(managerID, Role.admin)
    const request = this.waiting(group, userID)
    if (!request) throw new ImError(ErrorCode.alreadyHandled)
    return request
  }

  private settle(request: Request, handleResult: 1 | -1) {
    // The new result must be set before `info` copies the request for the logs.
    request.handleResult = handleResult
    const kind = handleResult === 1 ? 'groupApplicationAccepted' : 'groupApplicationRejected'
    this.im.logs.add(this.readers(request), kind, this.info(request))
  }
}
