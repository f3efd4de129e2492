import { ErrorCode, GroupStatus, Role } from '@/platform/im_engine/codes'
import { ImError } from '@/platform/im_engine/ImError'
import type { GroupInfo, GroupMembersInfo } from '@/platform/im_engine/records'
import type { People } from './People'

export interface Member {
  userID: string
  roleLevel: Role
  joinTime: number
  /** "" while the person's own name serves. */
  nickname: string
  joinSource: number
  inviterUserID: string
  muteEndTime: number
}

interface Facts extends Omit<GroupInfo, 'groupID' | 'memberCount' | 'ownerUserID'> {
  creatorUserID: string
  /** Whoever wants to join must be let in. */
  needVerification: boolean
}

/** How many members an outsider can see. */
const OUTSIDER_VIEW = 10

/** One group: its facts, its members and who may do what. */
export class Group {
  readonly members = new Map<string, Member>()
  /** Everybody who has ever been a member: they all have the group's chat. */
  readonly everMembers = new Set<string>()
  /** People who may not join the group. */
  readonly blocked = new Set<string>()

  constructor(
    readonly groupID: string,
    readonly facts: Facts,
    private readonly people: People,
  ) {}

  get isDismissed() {
    return this.facts.status === GroupStatus.dismissed
  }

  // ---- records ----

  /** Outsiders see neither announcement nor `ex`. */
  info(viewerID?: string): GroupInfo {
    const isOutside = viewerID !== undefined && !this.members.has(viewerID)
    const owner = this.list().find((member) => member.roleLevel === Role.owner)
    const { creatorUserID, needVerification: _, ...facts } = this.facts
    return {
      ...facts,
      ...(isOutside && { notification: '', ex: '' }),
      groupID: this.groupID,
      memberCount: this.members.size,
      ownerUserID: owner?.userID ?? creatorUserID,
    }
  }

  memberInfo(userID: string): GroupMembersInfo {
    const member = this.members.get(userID)!
    const { nickname, faceURL } = this.people.info(userID)
    return {
      groupID: this.groupID,
      userID,
      roleLevel: member.roleLevel,
      joinTime: member.joinTime,
      nickname: member.nickname || nickname,
      faceURL,
      joinSource: member.joinSource,
      muteEndTime: member.muteEndTime,
      inviterUserID: member.inviterUserID,
    }
  }

  /** The person's name and picture in this group, else those of their profile. */
  personInfo(userID: string): { nickname: string; faceURL: string } {
    return this.members.has(userID) ? this.memberInfo(userID) : this.people.info(userID)
  }

  // ---- members ----

  memberIDs(): string[] {
    return [...this.members.keys()]
  }

  managerIDs(): string[] {
    return this.list()
      .filter((member) => member.roleLevel >= Role.admin)
      .map((member) => member.userID)
  }

  /** Owner, administrators, members; the latest first. */
  visibleTo(viewerID: string): Member[] {
    const sorted = this.list()
      .reverse()
      .sort((a, b) => b.roleLevel - a.roleLevel || b.joinTime - a.joinTime)
    return this.members.has(viewerID) ? sorted : sorted.slice(0, OUTSIDER_VIEW)
  }

  /** 0 for outsiders. */
  roleOf(userID: string): number {
    return this.members.get(userID)?.roleLevel ?? 0
  }

  // ---- rights ----

  checkExists() {
    if (this.isDismissed) throw new ImError(ErrorCode.groupDismissed)
  }

  checkMember(userID: string): Member {
    this.checkExists()
    const member = this.members.get(userID)
    if (!member) throw new ImError(ErrorCode.notAMember)
    return member
  }

  checkRole(userID: string, atLeast: Role): Member {
    const member = this.checkMember(userID)
    if (member.roleLevel < atLeast) throw new ImError(ErrorCode.notAllowed)
    return member
  }

  /** Managers act on lower roles only. */
  checkOutranks(managerID: string, userIDs: string[]) {
    const { roleLevel } = this.checkRole(managerID, Role.admin)
    if (userIDs.some((userID) => this.roleOf(userID) >= roleLevel)) throw new ImError(ErrorCode.notAllowed)
  }

  checkMaySpeak(userID: string) {
    const { roleLevel, muteEndTime } = this.checkMember(userID)
    if (muteEndTime > 0 && roleLevel < Role.owner) throw new ImError(ErrorCode.muted)
    if (this.facts.status === GroupStatus.muted && roleLevel < Role.admin) {
      throw new ImError(ErrorCode.groupMuted)
    }
  }

  checkMayEnter(userID: string) {
    if (this.blocked.has(userID)) throw new ImError(ErrorCode.notAllowed, undefined, [userID])
  }

  private list(): Member[] {
    return [...this.members.values()]
  }
}
