import { observable, observableRef, runInAction } from 'mobx'
import { imEngine } from '@/platform/im_engine'
import { GroupStatus, Role } from '@/platform/im_engine/codes'
import type { GroupInfo, GroupMembersInfo } from '@/platform/im_engine/records'
import { Newest } from '@/platform/state/Newest'
import { withMember } from './withMember'

/** How many members the pages about a group show at most. The whole list has its own page. */
const SHOWN_MEMBERS = 10

/** A group as the user knows it. All open pages about a group share this object and show every change. */
export class GroupProfile {
  /** This and the next two are null until they are known. After the user has left the group, this stays as it was. */
  @observableRef accessor groupInfo: GroupInfo | null = null
  @observable accessor isJoinedGroup: boolean | null = null
  /** The user's own record as a member. */
  @observableRef accessor myGroupMembersInfo: GroupMembersInfo | null = null
  /** The first members: the owner, the administrators, then those who joined last. Empty until `loadMembers`. */
  @observableRef accessor memberList: GroupMembersInfo[] = []

  /** The server doesn't know the group. */
  @observable private accessor isUnknown = false

  private loading: Promise<void> | null = null
  /** Whether something has changed since the last reading began. */
  private hasChanged = false
  private readonly memberLoads = new Newest()
  private isShowingMembers = false

  constructor(readonly groupID: string) {}

  /** The group was dissolved or never existed, so nobody can join it. */
  get isGone() {
    return this.isUnknown || this.groupInfo?.status === GroupStatus.dismissed
  }

  get isOwner() {
    return this.roleLevel === Role.owner
  }

  get isAdmin() {
    return this.roleLevel === Role.admin
  }

  get isOwnerOrAdmin() {
    return this.isOwner || this.isAdmin
  }

  /** The user's role; null until it is known, and outside the group. */
  get roleLevel(): Role | null {
    return (this.isJoinedGroup && this.myGroupMembersInfo?.roleLevel) || null
  }

  /** Loads the group. If that fails, everything stays as it was, and the next sync tries again. */
  load(): Promise<void> {
    // If the group is being loaded already, the caller waits for that.
    return (this.loading ??= this.readAll())
  }

  /** Reads the group until nothing has changed meanwhile: such a change may be missing in what was read. */
  private async readAll() {
    do {
      this.hasChanged = false
      await this.read().catch((error) => console.warn('Reading a group:', error))
    } while (this.hasChanged)
    this.loading = null
  }

  private async read() {
    const { groupID } = this
    const isJoinedGroup = await imEngine.isJoinedGroup(groupID)
    const [[group], [member]] = await Promise.all([
      imEngine.getGroupsInfo([groupID]),
      isJoinedGroup ? imEngine.getGroupMembersInfo({ groupID, userIDList: [imEngine.userID] }) : [],
    ])
    runInAction(() => {
      this.isJoinedGroup = isJoinedGroup
      this.isUnknown = !group
      this.groupInfo = group ?? this.groupInfo
      this.myGroupMembersInfo = member ?? this.myGroupMembersInfo
    })
  }

  /** Loads the first members, for pages that show their faces. People outside the group see them too. */
  async loadMembers() {
    this.isShowingMembers = true
    const { groupID } = this
    const first = { filter: 0, offset: 0, count: SHOWN_MEMBERS } as const
    try {
      const members = await this.memberLoads.of(imEngine.getGroupMemberList({ groupID, ...first }))
      if (members) this.memberList = members
    } catch (error) {
      console.warn('Reading the members of a group:', error)
    }
  }

  // ---- what happens to it ----

  onSync({ reInstall }: { reInstall: boolean }) {
    this.hasChanged = true
    void this.load()
    if (this.isShowingMembers && (reInstall || !this.memberList.length)) void this.loadMembers()
  }

  enter() {
    this.hasChanged = true
    void this.load()
    if (this.isShowingMembers) void this.loadMembers()
  }

  leave() {
    this.isJoinedGroup = false
    this.hasChanged = true
  }

  onInfo(info: GroupInfo) {
    this.groupInfo = info
    this.hasChanged = true
  }

  /** A member has joined, or has a new name, avatar or role. */
  onMember(member: GroupMembersInfo) {
    if (member.userID === imEngine.userID) {
      this.myGroupMembersInfo = member
      this.hasChanged = true
    }
    if (!this.isShowingMembers) return
    this.memberList = withMember(this.memberList, member).slice(0, SHOWN_MEMBERS)
  }

  onMemberGone({ userID }: GroupMembersInfo) {
    if (userID === imEngine.userID) return this.leave()
    const isFull = this.memberList.length === SHOWN_MEMBERS
    const others = this.memberList.filter((member) => member.userID !== userID)
    // The next member moves up.
    if (isFull && others.length < SHOWN_MEMBERS) void this.loadMembers()
    this.memberList = others
  }
}
