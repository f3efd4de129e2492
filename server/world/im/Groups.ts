/*
 * Keeps the groups and carries out what people do with them. An action usually finds the group
 * with `get`, lets `Group` check the acting user's rights, changes facts or members, and then
 * tells of it twice: `im.logs` gets changed records for the users concerned, and `notice` puts a
 * message into the group's chat. Member records are read while the person is in the group, so
 * leaving is announced before the seat is removed and entering after it is given. Groups that need
 * approval send newcomers through `GroupRequests`, which comes back to `enter`. A dismissed group
 * stays in the map with its status changed and its members cleared.
 */
import {
  ContentType,
  ErrorCode,
  GroupStatus,
  groupConversationID,
  JoinSource,
  Role,
} from '@/platform/im_engine/codes'
import { ImError } from '@/platform/im_engine/ImError'
import type { GroupInfo, GroupMembersInfo } from '@/platform/im_engine/records'
import { Group, type Member } from './Group'
import { GroupRequests } from './GroupRequests'
import type { Messaging } from './Messaging'

interface InGroup {
  groupID: string
  userID: string
}
interface ManyInGroup {
  groupID: string
  userIDList: string[]
}
/**
 * How somebody came in. `seat` spreads it over the defaults of a new member, so a missing inviter
 * becomes "".
 */
interface Entry {
  joinSource: number
  inviterUserID?: string
}
/** What the creator of a group says of it. */
type NewGroup = { groupName?: string; faceURL?: string; needVerification?: boolean }
/**
 * What `edit` may change. The keys must also be keys of a group's facts, because old and new
 * values are compared by key.
 */
type Edit = Partial<Pick<GroupInfo, 'groupName' | 'faceURL' | 'notification' | 'applyMemberFriend' | 'ex'>>

/**
 * Which roles each `filter` of `members` lets through. A number that isn't listed shows nobody.
 */
const shownRoles: Record<number, Role[]> = {
  0: [Role.owner, Role.admin, Role.member],
  3: [Role.member],
  4: [Role.admin, Role.member],
  5: [Role.owner, Role.admin],
}

/** All groups. The first argument of each action is the acting user: every right is checked here. */
export class Groups {
  readonly requests: GroupRequests
  private readonly groups = new Map<string, Group>()
  /**
   * The number of the next group. `create` counts it up and turns it into a string.
   */
  private nextID = 1_680_000_001

  constructor(private readonly im: Messaging) {
    this.requests = new GroupRequests(im)
  }

  has(groupID: string): boolean {
    return this.groups.has(groupID)
  }

  /**
   * The groups that people create from now on have numbers that no earlier start of the server has given out: phones
   * keep what was written into those groups.
   */
  numberByTime() {
    // Milliseconds become whole seconds: 1_700_000_000_500 gives 1_700_000_000. Groups that exist
    // already keep their numbers.
    this.nextID = Math.floor(this.im.now() / 1000)
  }

  get(groupID: string): Group {
    // Dismissed groups are found as well. Refusing them is left to the checks of `Group`.
    const group = this.groups.get(groupID)
    if (!group) throw new ImError(ErrorCode.noSuchGroup)
    return group
  }

  joinedBy(userID: string): Group[] {
    return [...this.groups.values()].filter((group) => group.members.has(userID))
  }

  // ---- looking ----

  /** Unknown ids are left out, and groups that have ended for who was never in them. */
  infos(userID: string, groupIDs: string[]): GroupInfo[] {
    // The answer follows the order of the ids asked for, and `info` blanks what an outsider may
    // not see.
    return groupIDs
      .filter((id) => this.has(id))
      .map((id) => this.get(id))
      .filter((group) => !group.isDismissed || group.everMembers.has(userID))
      .map((group) => group.info(userID))
  }

  members(
    userID: string,
    { groupID, filter, offset, count }: { groupID: string; filter: number; offset: number; count: number },
  ): GroupMembersInfo[] {
    const group = this.get(groupID)
    // The view is cut for outsiders before filter and page apply: with offset 8 and count 5 an
    // outsider gets at most 2 members, since only 10 are visible to them.
    return group
      .visibleTo(userID)
      .filter((member) => shownRoles[filter]?.includes(member.roleLevel))
      .slice(offset, offset + count)
      .map((member) => group.memberInfo(member.userID))
  }

  membersByID(userID: string, { groupID, userIDList }: ManyInGroup): GroupMembersInfo[] {
    const group = this.get(groupID)
    // Goes through `visibleTo`, so an outsider can't get at further members by naming their ids.
    const visible = new Set(group.visibleTo(userID).map((member) => member.userID))
    return userIDList.filter((id) => visible.has(id)).map((id) => group.memberInfo(id))
  }

  /** For members only. */
  searchMembers(
    userID: string,
    { groupID, keyword }: { groupID: string; keyword: string },
  ): GroupMembersInfo[] {
    const group = this.get(groupID)
    group.checkMember(userID)
    // A keyword of nothing but spaces becomes empty and matches every member.
    const wanted = keyword.trim().toLowerCase()
    return group
      .visibleTo(userID)
      .map((member) => group.memberInfo(member.userID))
      .filter(({ nickname }) => nickname.toLowerCase().includes(wanted))
  }

  // ---- coming and going ----

  create(
    userID: string,
    { groupInfo, memberUserIDs }: { groupInfo: NewGroup; memberUserIDs: string[] },
  ): GroupInfo {
    // The creator is taken out of the list because nobody is their own friend, and the check below
    // would refuse them.
    const invited = [...new Set(memberUserIDs)].filter((id) => id !== userID)
    // Comes before the number is taken and the group stored, so a refused creation leaves no
    // trace.
    this.checkMayInvite(userID, invited)
    const groupID = String(this.nextID++)
    const group = new Group(
      groupID,
      {
        groupName: groupInfo.groupName ?? '',
        faceURL: groupInfo.faceURL ?? '',
        notification: '',
        notificationUserID: '',
        notificationUpdateTime: 0,
        creatorUserID: userID,
        createTime: this.im.now(),
        status: GroupStatus.normal,
        needVerification: groupInfo.needVerification ?? true,
        lookMemberInfo: 0,
        applyMemberFriend: 0,
        ex: '',
      },
      this.im.people,
    )
    this.groups.set(groupID, group)
    const entry = { joinSource: JoinSource.invited, inviterUserID: userID }
    // First everybody is seated, then the owner is raised, and only then is the group announced.
    // So each record already has the final count and owner: with three people invited, all four
    // read a `memberCount` of 4.
    for (const id of [userID, ...invited]) this.seat(group, id, entry)
    group.members.get(userID)!.roleLevel = Role.owner
    for (const id of group.memberIDs()) this.announceEntry(group, id)
    this.notice(group, userID, ContentType.groupCreated, { opUser: group.memberInfo(userID) })
    return group.info()
  }

  /** In an approval group this only asks. */
  join(
    userID: string,
    { groupID, reason, joinSource }: { groupID: string; reason: string; joinSource: number },
  ) {
    const group = this.get(groupID)
    group.checkExists()
    // Joining again is no error. It must stop here, since `seat` would replace the member's record
    // and with it their role.
    if (group.members.has(userID)) return
    // Blocked people are turned away before they can even ask.
    group.checkMayEnter(userID)
    if (group.facts.needVerification) this.requests.add(group, { userID, reqMsg: reason, joinSource })
    else this.enter(group, userID, { joinSource })
  }

  /** In an approval group a plain member's invitations only ask. */
  invite(userID: string, { groupID, userIDList, reason }: ManyInGroup & { reason: string }) {
    const group = this.get(groupID)
    const { roleLevel } = group.checkMember(userID)
    // Members are dropped before the check, so inviting one of them again doesn't fail for want of
    // a friendship.
    const invited = [...new Set(userIDList)].filter((id) => !group.members.has(id))
    // All or nothing: one person who can't be invited stops the whole invitation.
    this.checkMayInvite(userID, invited, group)
    if (invited.length === 0) return
    if (group.facts.needVerification && roleLevel === Role.member) {
      // Each person gets a request of their own, so a manager can let one in and refuse another.
      for (const id of invited) {
        const request = { userID: id, inviterUserID: userID, reqMsg: reason, joinSource: JoinSource.invited }
        this.requests.add(group, request)
      }
      return
    }
    const entry = { joinSource: JoinSource.invited, inviterUserID: userID }
    // Seats come before the notice, because `memberInfo` needs a member record for each person it
    // names.
    this.seatAll(group, invited, entry)
    this.notice(group, userID, ContentType.memberInvited, {
      opUser: group.memberInfo(userID),
      invitedUserList: invited.map((id) => group.memberInfo(id)),
    })
  }

  /** Adds a member who has joined or was let in. */
  enter(group: Group, userID: string, entry: Entry) {
    // Checks no rights: `join` and `GroupRequests.accept` have done so. It must not be called for
    // somebody who is already a member.
    this.seatAll(group, [userID], entry)
    this.notice(group, userID, ContentType.memberEntered, { entrantUser: group.memberInfo(userID) })
  }

  kick(userID: string, { groupID, userIDList }: ManyInGroup) {
    const group = this.get(groupID)
    // One person of the same or a higher role refuses the whole call, and so does the acting
    // user's own id. Outsiders count as role 0 and are dropped in the next step.
    group.checkOutranks(userID, userIDList)
    const kicked = [...new Set(userIDList)].filter((id) => group.members.has(id))
    if (kicked.length === 0) return
    // The notice names the people from their member records, so it has to go out before `unseat`
    // removes them.
    this.notice(group, userID, ContentType.memberKicked, {
      opUser: group.memberInfo(userID),
      kickedUserList: kicked.map((id) => group.memberInfo(id)),
    })
    this.unseat(group, kicked)
  }

  quit(userID: string, groupID: string) {
    const group = this.get(groupID)
    // A group can't be left without an owner: they have to use `transfer` or `dismiss` instead.
    if (group.checkMember(userID).roleLevel === Role.owner) throw new ImError(ErrorCode.notAllowed)
    this.notice(group, userID, ContentType.memberQuit, { quitUser: group.memberInfo(userID) })
    this.unseat(group, [userID])
  }

  dismiss(userID: string, groupID: string) {
    const group = this.get(groupID)
    group.checkRole(userID, Role.owner)
    // The steps below depend on their order. Requests are refused while there are still managers
    // to be told, and the notice needs the owner's member record.
    this.requests.refuseAll(group)
    this.notice(group, userID, ContentType.groupDismissed, { opUser: group.memberInfo(userID) })
    // Kept aside because the members are cleared before the last log, which still has to reach
    // them.
    const members = group.memberIDs()
    group.facts.status = GroupStatus.dismissed
    this.im.logs.add(members, 'groupInfoChanged', group.info())
    // `everMembers` stays, so `infos` goes on showing the ended group to those who were in it.
    group.members.clear()
    this.im.logs.add(members, 'joinedGroupDeleted', group.info())
  }

  // ---- managing ----

  edit(userID: string, { groupID, ...wanted }: Edit & { groupID: string }) {
    const group = this.get(groupID)
    group.checkRole(userID, Role.admin)
    // Keeps only what was given and really differs. Sending the same values again therefore causes
    // neither log nor notice.
    const changed = Object.fromEntries(
      Object.entries(wanted).filter(
        ([key, value]) => value !== undefined && value !== group.facts[key as keyof Edit],
      ),
    ) as Edit
    if (Object.keys(changed).length === 0) return
    Object.assign(group.facts, changed)
    // Compared with undefined, so clearing the announcement with "" counts as a change too and
    // records who did it and when.
    if (changed.notification !== undefined) {
      group.facts.notificationUserID = userID
      group.facts.notificationUpdateTime = this.im.now()
    }
    this.im.logs.add(group.memberIDs(), 'groupInfoChanged', group.info())

    const opUser = group.memberInfo(userID)
    const { notification, groupName, ex, ...rest } = changed
    // One edit gives at most one notice, and the announcement goes before the name, the name
    // before the rest. If name and picture change together, both are stored and logged but the
    // notice tells of the name. A change of `ex` alone gives no notice.
    if (notification !== undefined) {
      this.notice(group, userID, ContentType.announcement, { opUser, group: { notification } })
    } else if (groupName !== undefined) {
      this.notice(group, userID, ContentType.groupRenamed, { opUser, group: { groupName } })
    } else if (Object.keys(rest).length > 0) {
      this.notice(group, userID, ContentType.groupInfoSet, { opUser, group: rest })
    }
  }

  setMember(
    userID: string,
    { groupID, userID: memberID, roleLevel, nickname }: InGroup & { roleLevel?: 20 | 60; nickname?: string },
  ) {
    const group = this.get(groupID)
    group.checkMember(userID)
    const member = group.checkMember(memberID)
    if (roleLevel !== undefined) {
      // Naming a role at all needs the owner, even if it is the one that the member has.
      group.checkRole(userID, Role.owner)
      // The owner's own role changes only through `transfer`, which puts a new owner in place at
      // the same time.
      if (member.roleLevel === Role.owner) throw new ImError(ErrorCode.notAllowed)
    }
    // People choose only their own name in a group; not even the owner can do it for them.
    if (nickname !== undefined && memberID !== userID) throw new ImError(ErrorCode.notAllowed)
    const isRenamed = nickname !== undefined && nickname !== member.nickname
    // Without a new role and a new name there is nothing to tell anybody.
    if (!isRenamed && (roleLevel ?? member.roleLevel) === member.roleLevel) return
    Object.assign(member, { roleLevel: roleLevel ?? member.roleLevel, nickname: nickname ?? member.nickname })
    this.memberChanged(group, memberID)
    // A new role shows in the logs alone. Where there is a notice, the acting user is the one
    // renamed.
    if (isRenamed) {
      this.notice(group, userID, ContentType.memberInfoSet, { opUser: group.memberInfo(userID) })
    }
  }

  transfer(userID: string, { groupID, userID: heirID }: InGroup) {
    const group = this.get(groupID)
    const owner = group.checkRole(userID, Role.owner)
    const heir = group.checkMember(heirID)
    // Both come from the same map, so the same object means that the owner named themselves. Going
    // on would leave nothing changed but still send a notice.
    if (heir === owner) return
    // Both roles change before anything is logged, so no record shows two owners or none. The
    // former owner becomes a plain member.
    owner.roleLevel = Role.member
    heir.roleLevel = Role.owner
    this.memberChanged(group, userID)
    this.memberChanged(group, heirID)
    // The owner's id in the group's record is worked out from the roles, so that record has
    // changed as well.
    this.im.logs.add(group.memberIDs(), 'groupInfoChanged', group.info())
    this.notice(group, userID, ContentType.ownerChanged, {
      opUser: group.memberInfo(userID),
      newGroupOwner: group.memberInfo(heirID),
    })
  }

  mute(userID: string, { groupID, mute }: { groupID: string; mute: boolean }) {
    const group = this.get(groupID)
    group.checkRole(userID, Role.admin)
    const status = mute ? GroupStatus.muted : GroupStatus.normal
    // A dismissed group doesn't come this far, because `checkRole` refuses it. So switching the
    // mute off can't set an ended group back to normal.
    if (group.facts.status === status) return
    group.facts.status = status
    this.im.logs.add(group.memberIDs(), 'groupInfoChanged', group.info())
    this.notice(group, userID, mute ? ContentType.groupMuted : ContentType.groupUnmuted, {
      opUser: group.memberInfo(userID),
    })
  }

  /** 0 seconds lift the mute. */
  muteMember(userID: string, { groupID, userID: memberID, seconds }: InGroup & { seconds: number }) {
    const group = this.get(groupID)
    group.checkOutranks(userID, [memberID])
    // Still needed after `checkOutranks`, which lets outsiders pass because their role is 0.
    const member = group.checkMember(memberID)
    if (seconds === 0 && member.muteEndTime === 0) return
    this.setMuteEnd(group, member, seconds)
    const persons = { opUser: group.memberInfo(userID), mutedUser: group.memberInfo(memberID) }
    if (seconds > 0)
      this.notice(group, userID, ContentType.memberMuted, { ...persons, mutedSeconds: seconds })
    else this.notice(group, userID, ContentType.memberUnmuted, persons)
  }

  // ---- the blacklist ----

  block(userID: string, { groupID, userIDList }: ManyInGroup) {
    // Blocking keeps people from coming in but doesn't remove members; that is what `kick` is for.
    // Administrators may block, while seeing the list and unblocking are left to the owner.
    const group = this.get(groupID)
    group.checkOutranks(userID, userIDList)
    for (const id of userIDList) {
      this.im.people.account(id)
      group.blocked.add(id)
    }
  }

  /** The people who are blocked from a group. Only its owner may ask. */
  blocked(userID: string, groupID: string) {
    const group = this.get(groupID)
    group.checkRole(userID, Role.owner)
    return [...group.blocked].map((id) => this.im.people.info(id))
  }

  unblock(userID: string, { groupID, userIDList }: ManyInGroup) {
    const group = this.get(groupID)
    group.checkRole(userID, Role.owner)
    for (const id of userIDList) group.blocked.delete(id)
  }

  // ---- within ----

  /** Updates the groups after a user has changed their name or picture. */
  onProfileChange(userID: string) {
    for (const group of this.joinedBy(userID)) this.memberChanged(group, userID)
  }

  /** Removes everything that belongs to an account that is being closed. */
  forget(userID: string) {
    for (const group of this.joinedBy(userID)) {
      // Owners can't quit, so their groups end with them. `joinedBy` has made its own list, which
      // dismissing and quitting don't disturb.
      if (group.roleOf(userID) === Role.owner) this.dismiss(userID, group.groupID)
      else this.quit(userID, group.groupID)
    }
    for (const group of this.groups.values()) group.blocked.delete(userID)
    this.requests.forget(userID)
  }

  /** The refusal names all who can't be invited. */
  private checkMayInvite(userID: string, otherIDs: string[], group?: Group) {
    // Collects all refusals before throwing. If "a" is unknown and "b" is no friend, the error has
    // the code for "a" and names both.
    const refusals = otherIDs.flatMap((id) => {
      const code = this.refusalOf(userID, id, group)
      return code ? [{ id, code }] : []
    })
    if (!refusals.length) return
    throw new ImError(
      refusals[0]!.code,
      undefined,
      refusals.map(({ id }) => id),
    )
  }

  private refusalOf(userID: string, otherID: string, group?: Group): ErrorCode | undefined {
    const { people, friends } = this.im
    // The order decides which reason is given: an unknown person would otherwise be reported as no
    // friend. `create` passes no group, so the last test is skipped there.
    if (!people.infos([otherID]).length) return ErrorCode.noSuchUser
    if (!friends.areFriends(userID, otherID)) return ErrorCode.notFriends
    if (friends.hasBlocked(otherID, userID)) return ErrorCode.blacklisted
    if (group?.blocked.has(otherID)) return ErrorCode.notAllowed
  }

  private seat(group: Group, userID: string, entry: Entry) {
    // Only makes the record and tells nobody; the callers do that once all seats are given. An
    // existing member would be overwritten, losing role, name and mute.
    group.everMembers.add(userID)
    group.members.set(userID, {
      userID,
      roleLevel: Role.member,
      joinTime: this.im.now(),
      nickname: '',
      inviterUserID: '',
      muteEndTime: 0,
      ...entry,
    })
  }

  private seatAll(group: Group, userIDs: string[], entry: Entry) {
    // Those who were there before need the new member count; newcomers get the whole group from
    // `announceEntry`. With 5 members and 2 newcomers, 7 people hear of each new member, 2 get the
    // group, and 5 get its changed facts.
    const old = group.memberIDs()
    for (const id of userIDs) this.seat(group, id, entry)
    for (const id of userIDs) this.announceEntry(group, id)
    for (const id of userIDs) this.im.logs.add(group.memberIDs(), 'groupMemberAdded', group.memberInfo(id))
    this.im.logs.add(old, 'groupInfoChanged', group.info())
  }

  private announceEntry(group: Group, userID: string) {
    this.im.logs.add([userID], 'joinedGroupAdded', { group: group.info(), member: group.memberInfo(userID) })
  }

  private unseat(group: Group, userIDs: string[]) {
    // Both are read before the deletion: those who leave must still hear of it, and `memberInfo`
    // needs their records. If 1 of 5 leaves, 5 get the deleted member, 4 the new count, and 1
    // loses the group.
    const before = group.memberIDs()
    const gone = userIDs.map((id) => group.memberInfo(id))
    for (const id of userIDs) group.members.delete(id)
    for (const member of gone) this.im.logs.add(before, 'groupMemberDeleted', member)
    this.im.logs.add(group.memberIDs(), 'groupInfoChanged', group.info())
    this.im.logs.add(userIDs, 'joinedGroupDeleted', group.info())
  }

  private setMuteEnd(group: Group, member: Member, seconds: number) {
    // 60 seconds end at now + 60_000; 0 seconds give 0, which means not muted.
    // `Group.checkMaySpeak` only asks whether the end is above 0 and doesn't look at the clock, so
    // the timer below has to reset it.
    const muteEndTime = seconds > 0 ? this.im.now() + seconds * 1000 : 0
    member.muteEndTime = muteEndTime
    this.memberChanged(group, member.userID)
    if (!muteEndTime) return
    this.im.after(seconds * 1000, () => {
      // The mute was lifted or prolonged meanwhile, or the member has left.
      if (group.members.get(member.userID) !== member || member.muteEndTime !== muteEndTime) return
      // Ends the mute with a log but no notice, unlike `muteMember`. With 0 no further timer is
      // set.
      this.setMuteEnd(group, member, 0)
    })
  }

  private memberChanged(group: Group, userID: string) {
    // Goes to the members at this moment, the changed one among them. That person must still have
    // a member record.
    this.im.logs.add(group.memberIDs(), 'groupMemberInfoChanged', group.memberInfo(userID))
  }

  private notice(group: Group, sendID: string, contentType: number, detail: object) {
    const { groupID } = group
    const conversationID = groupConversationID(groupID)
    // Makes no check itself; callers have settled the sender's rights before.
    this.im.messages.notice({ conversationID, groupID, sendID, contentType, detail })
  }
}
