import { computed, observableRef, when } from 'mobx'
import * as z from 'zod/mini'
import { EVERYONE, type GroupMemberListArgs, type GroupMemberOpType } from '@/core/messaging/GroupMemberList'
import { SearchText } from '@/design/bar/SearchText'
import { askToConfirm } from '@/design/dialog/askToConfirm'
import { PagedList } from '@/design/refresh/PagedList'
import { fill } from '@/design/strings/fill'
import { imTexts } from '@/design/strings/imTexts'
import { closeWithout } from '@/modules/im/records/groups/closeWithout'
import type { GroupProfile } from '@/modules/im/records/groups/GroupProfile'
import { groupProfileOf } from '@/modules/im/records/groups/groupProfileOf'
import { searchMembers } from '@/modules/im/records/groups/searchMembers'
import { withMember } from '@/modules/im/records/groups/withMember'
import { imEngine } from '@/platform/im_engine'
import { type GroupMembersInfo, groupMembersInfoSchema } from '@/platform/im_engine/records'
import { nav, OpenPage } from '@/platform/navigation'
import { find, type Lifecycle } from '@/platform/registry'
import { membersNamed } from '../membersNamed'

const FIRST_PAGE_SIZE = 500
const PAGE_SIZE = 100
const MAX_FOLLOWED = 4
const MAX_CHOSEN = 10

/** The members of a group, to look at or to choose from. */
export class GroupMemberListController implements Lifecycle {
  readonly opType: GroupMemberOpType
  readonly group: GroupProfile
  /** In the order in which they were chosen. */
  @observableRef accessor selectedList: GroupMembersInfo[] = []
  /** The last answer of the server's search. */
  @observableRef private accessor found: { keyword: string; members: GroupMembersInfo[] } | null = null

  private readonly page = find(OpenPage)
  readonly search = new SearchText(() => this.ask(), this.page.signal)

  readonly members: PagedList<GroupMembersInfo> = new PagedList((page) => this.load(page === 1), {
    idOf: ({ userID }) => userID,
  })

  constructor(private readonly args: GroupMemberListArgs) {
    this.opType = args.opType ?? 'view'
    this.group = groupProfileOf(args.groupID)
  }

  onInit() {
    closeWithout('isJoinedGroup', this.group)
    const on = (
      event: 'groupMemberAdded' | 'groupMemberInfoChanged' | 'groupMemberDeleted',
      act: (member: GroupMembersInfo) => void,
    ) => {
      imEngine.on(event, (member) => member.groupID === this.args.groupID && act(member), this.page.signal)
    }
    on('groupMemberAdded', (member) => this.update(member))
    on('groupMemberInfoChanged', (member) => this.update(member))
    on('groupMemberDeleted', (member) => this.remove(member))
    // After other syncs, the engine has reported all changes one by one.
    imEngine.on('syncFinish', ({ reInstall }) => reInstall && this.members.reload(), this.page.signal)
    this.page.keep(this, z.object({ selectedList: z.array(groupMembersInfoSchema) }))
    this.page.keep(this.search, z.object({ text: z.string() }))
    this.members.items = this.group.memberList.slice()
  }

  onReady() {
    // The first members are mostly known and shown at once. The long list waits until the page has moved in.
    when(
      () => !this.members.items.length || this.page.phase === 'open',
      () => this.members.reload(),
      { signal: this.page.signal },
    )
    void this.ask()
  }

  get isMultiSelMode() {
    return this.opType !== 'view' && this.opType !== 'transferRight'
  }

  get offersEveryone() {
    return this.opType === 'at' && this.group.isOwnerOrAdmin
  }

  /** How many members can be chosen. */
  get maxLength() {
    if (this.opType === 'followNotify') return this.args.maxSelCount ?? MAX_FOLLOWED
    return Math.min(this.group.groupInfo?.memberCount || MAX_CHOSEN, MAX_CHOSEN)
  }

  @computed get filteredMemberList(): GroupMembersInfo[] {
    const { members, found } = this
    const { keyword } = this.search
    // While the user types, the loaded members are searched. Then comes the server's answer, which covers all.
    const list = found?.keyword === keyword ? found.members : membersNamed(members.items, keyword)
    return list.filter((member) => !this.isHidden(member))
  }

  /** Only the server can say that nobody was found, because this phone may not know all members. */
  get isNobodyFound() {
    return this.found?.keyword === this.search.keyword && !this.filteredMemberList.length
  }

  private isHidden({ userID, roleLevel }: GroupMembersInfo) {
    const { opType, group, args } = this
    if (args.excludeUserIDs?.includes(userID)) return true
    if (opType === 'del') return roleLevel >= (group.roleLevel ?? 0)
    return opType !== 'view' && userID === imEngine.userID
  }

  /** Members who join or leave change the list at once, so its length is always the right offset for the next page. */
  private async load(isFirst: boolean) {
    const next = isFirst
      ? { offset: 0, count: FIRST_PAGE_SIZE }
      : { offset: this.members.items.length, count: PAGE_SIZE }
    const list = await imEngine.getGroupMemberList({ groupID: this.args.groupID, filter: 0, ...next })
    return { list, hasMore: list.length >= PAGE_SIZE }
  }

  // ---- choosing ----

  clickMember(member: GroupMembersInfo) {
    const { userID, nickname, faceURL, groupID } = member
    if (this.isMultiSelMode) return this.toggle(member)
    if (this.opType === 'transferRight') return this.transferGroupRight(member)
    void nav.to('/user_profile_panel', { userID, nickname, faceURL, groupID })
  }

  isChecked({ userID }: GroupMembersInfo) {
    return this.selectedList.some((member) => member.userID === userID)
  }

  removeSelectedMember({ userID }: GroupMembersInfo) {
    this.selectedList = this.selectedList.filter((member) => member.userID !== userID)
  }

  confirmSelectedMember() {
    this.page.close(this.selectedList)
  }

  selectEveryone() {
    this.page.close([EVERYONE])
  }

  private toggle(member: GroupMembersInfo) {
    if (this.isChecked(member)) this.removeSelectedMember(member)
    else if (this.selectedList.length < this.maxLength) this.selectedList = [...this.selectedList, member]
  }

  private async transferGroupRight(heir: GroupMembersInfo) {
    const message = fill(imTexts.confirmTransferGroupToUser, heir.nickname)
    if (await askToConfirm({ title: '群主权限转让', message })) this.page.close([heir])
  }

  // ---- searching ----

  private async ask() {
    const { keyword } = this.search
    if (!keyword) return
    const members = await searchMembers(this.args.groupID, keyword)
    if (keyword === this.search.keyword) this.found = { keyword, members }
  }

  // ---- what happens in the group ----

  /** A member has joined, or has a new name, avatar or role. */
  private update(member: GroupMembersInfo) {
    const { members, found } = this
    const isSame = ({ userID }: GroupMembersInfo) => userID === member.userID
    if (found) this.found = { ...found, members: found.members.map((one) => (isSame(one) ? member : one)) }
    if (!members.isLoaded) return
    const items = withMember(members.items, member)
    // Before a member who would come last here, others may belong who aren't loaded yet. The next page brings them all.
    members.items = members.hasMore && isSame(items.at(-1)!) ? items.slice(0, -1) : items
  }

  private remove(gone: GroupMembersInfo) {
    const others = (list: GroupMembersInfo[]) => list.filter(({ userID }) => userID !== gone.userID)
    const { members, found } = this
    members.items = others(members.items)
    if (found) this.found = { ...found, members: others(found.members) }
    this.removeSelectedMember(gone)
  }
}
