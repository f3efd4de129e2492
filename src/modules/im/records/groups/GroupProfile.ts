import { observable, observableRef, runInAction } from 'mobx'
import { imEngine } from '@/platform/im_engine'
import { GroupStatus, Role } from '@/platform/im_engine/codes'
import type { GroupInfo, GroupMembersInfo } from '@/platform/im_engine/records'
import { Newest } from '@/platform/state/Newest'
import { withMember } from './withMember'

/** So many members its pages show at most; the whole list is a page of its own. */
const SHOWN_MEMBERS = 10

/** A group as the user knows it. All open pages about it show this one record, and so every change. */
export class GroupProfile {
  /** null until it is known, as the next two. After leaving it stays as it was then. */
  @observableRef accessor groupInfo: GroupInfo | null = null
  @observable accessor isJoinedGroup: boolean | null = null
  /** The user's own record as a member. */
  @observableRef accessor myGroupMembersInfo: GroupMembersInfo | null = null
  /** The first ones: the owner, administrators, then who came last. Empty until `loadMembers`. */
  @observableRef accessor memberList: GroupMembersInfo[] = []

  /** The server has no record of it. */
  @observable private accessor isUnknown = false

  private loading: Promise<void> | null = null
  private readonly memberLoads = new Newest()
  private isShowingMembers = false

  constructor(readonly groupID: string) {}

  /** It was dissolved, or never was: nobody can join it. */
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

  /** null for outsiders, and until it is known. */
  get roleLevel(): Role | null {
    return (this.isJoinedGroup && this.myGroupMembersInfo?.roleLevel) || null
  }

  /** What can't be read stays as it was, and is tried again after the next sync. */
  load(): Promise<void> {
    // Whoever asks while it is being read waits for that reading.
    this.loading ??= this.read()
      .catch((error) => console.warn('Reading a group:', error))
      .finally(() => {
        this.loading = null
      })
    return this.loading
  }

  /** What is being read may be from before what has happened now. */
  private async loadAnew() {
    await this.loading
    await this.load()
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

  /** For pages that show faces. Outsiders see these too. */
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
    void this.loadAnew()
    if (this.isShowingMembers && (reInstall || !this.memberList.length)) void this.loadMembers()
  }

  enter() {
    void this.loadAnew()
    if (this.isShowingMembers) void this.loadMembers()
  }

  leave() {
    this.isJoinedGroup = false
  }

  /** Somebody has come, or has another name, face or role. */
  onMember(member: GroupMembersInfo) {
    if (member.userID === imEngine.userID) this.myGroupMembersInfo = member
    if (!this.isShowingMembers) return
    this.memberList = withMember(this.memberList, member).slice(0, SHOWN_MEMBERS)
  }

  onMemberGone({ userID }: GroupMembersInfo) {
    if (userID === imEngine.userID) return this.leave()
    const isFull = this.memberList.length === SHOWN_MEMBERS
    const others = this.memberList.filter((member) => member.userID !== userID)
    // The next one moves up.
    if (isFull && others.length < SHOWN_MEMBERS) void this.loadMembers()
    this.memberList = others
  }
}
