/*
 * Lets the owner choose ordinary members of a group and make them administrators in one go. The
 * loaded members are narrowed by the search text, while the choice is kept apart from them, so
 * searching or renewing doesn't lose it. Engine events renew the list and drop from the choice
 * whoever no longer qualifies. Submitting works through the choice one by one and closes the page
 * if at least one succeeded.
 */
import { computed, observable, observableRef } from 'mobx'
import * as z from 'zod/mini'
import { toast } from '@/design/overlay/feedback'
import { showRing } from '@/design/overlay/showRing'
import { whileLoading } from '@/design/overlay/whileLoading'
import { Loaded } from '@/design/refresh/Loaded'
import { membersNamed } from '@/modules/im/groups/membersNamed'
import { closeWithout } from '@/modules/im/records/groups/closeWithout'
import { groupProfileOf } from '@/modules/im/records/groups/groupProfileOf'
import { imEngine } from '@/platform/im_engine'
import { Role } from '@/platform/im_engine/codes'
import { type GroupMembersInfo, groupMembersInfoSchema } from '@/platform/im_engine/records'
import { OpenPage, type RouteArgs } from '@/platform/navigation'
import { find, type Lifecycle } from '@/platform/registry'
import { setAdmin } from '../setAdmin'

/** How many members the owner can choose from, the first ones of the group. */
const OFFERED_MEMBERS = 500

/** Ordinary members of a group, whom the owner can make administrators. */
export class AddGroupAdminController implements Lifecycle {
  @observable accessor searchText = ''
  /** In the order in which they were chosen. */
  @observableRef accessor selectedList: GroupMembersInfo[] = []
  /**
   * Must stand above `members`, whose initializer reads the signal.
   */
  private readonly page = find(OpenPage)
  /**
   * Not observable, since it guards against a second submit and nothing is drawn from it.
   */
  private isSubmitting = false

  /**
   * The role is filtered after fetching, so fewer than the limit may be offered: with the owner
   * and 3 administrators among 500 fetched, 496 remain.
   */
  readonly members = new Loaded(async () => {
    const first = { filter: 0, offset: 0, count: OFFERED_MEMBERS } as const
    const members = await imEngine.getGroupMemberList({ groupID: this.groupID, ...first })
    return members.filter(({ roleLevel }) => roleLevel === Role.member)
  }, this.page.signal)
  private readonly groupID: string

  constructor({ groupID }: RouteArgs<'/group_manage_member_add'>) {
    this.groupID = groupID
  }

  onInit() {
    closeWithout('isOwner', groupProfileOf(this.groupID))
    // The members aren't among the kept fields, as the reload below fetches them.
    this.page.keep(this, z.object({ searchText: z.string(), selectedList: z.array(groupMembersInfoSchema) }))
    const { signal } = this.page
    imEngine.on('groupMemberDeleted', (member) => this.follow(member, false), signal)
    imEngine.on('groupMemberInfoChanged', (member) => this.follow(member, true), signal)
    void this.members.reload()
  }

  /** A member who has left, or has become an administrator, can't be chosen any more. */
  private follow({ groupID, userID, roleLevel }: GroupMembersInfo, isThere: boolean) {
    if (groupID !== this.groupID) return
    // A mere change of nickname leaves the role as it is, and so the choice too.
    if (!isThere || roleLevel !== Role.member) this.selectedList = this.selectedWithout(userID)
    void this.members.renew()
  }

  /**
   * Builds a new array instead of changing the old one: selectedList is observed by reference, so
   * a change inside it would redraw nothing.
   */
  private selectedWithout(userID: string) {
    return this.selectedList.filter((member) => member.userID !== userID)
  }

  @computed get filteredMemberList(): GroupMembersInfo[] {
    return membersNamed(this.members.value ?? [], this.searchText)
  }

  /**
   * Compares by userID, because a renewed list brings other objects for the same people.
   */
  isChecked({ userID }: GroupMembersInfo) {
    return this.selectedList.some((member) => member.userID === userID)
  }

  /**
   * A new choice goes to the end: from A, B, C, tapping B leaves A, C, and tapping it again gives
   * A, C, B.
   */
  toggleChecked(member: GroupMembersInfo) {
    this.selectedList = this.isChecked(member)
      ? this.selectedWithout(member.userID)
      : [...this.selectedList, member]
  }

  async submit() {
    if (this.isSubmitting) return
    this.isSubmitting = true
    try {
      const added = await whileLoading(() => this.addAll(), { look: showRing })
      // Zero means that each attempt failed or nobody was left; the page stays open with the
      // choice intact. With 2 of 3 added, the user reads 2 and the page closes.
      if (!added) return toast('添加失败，请重试')
      toast(`已添加${added}名管理员`)
      this.page.close()
    } finally {
      this.isSubmitting = false
    }
  }

  /** Makes the chosen members administrators. Answers for how many that worked. */
  private async addAll(): Promise<number> {
    let added = 0
    // The loop keeps the array it began with. If an event drops a member from selectedList
    // meanwhile, that replaces the array and can't make the loop skip anybody.
    for (const member of this.selectedList) {
      try {
        await setAdmin(member, true)
        added++
      } catch (error) {
        // Caught for each member, so that one failure doesn't stop the rest.
        console.warn('Making a member an administrator:', error)
      }
    }
    return added
  }
}
