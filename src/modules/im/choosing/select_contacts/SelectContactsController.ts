import { computed, observable, observableRef, observableShallow, reaction } from 'mobx'
import type { SelectContactsArgs, SelectedContact } from '@/core/messaging/SelectContacts'
import { toast } from '@/design/overlay/feedback'
import { closeWithout } from '@/modules/im/records/groups/closeWithout'
import { groupProfileOf } from '@/modules/im/records/groups/groupProfileOf'
import { FriendListController } from '@/modules/im/records/people/FriendListController'
import { type Lettered, underLetters } from '@/modules/im/records/people/underLetters'
import { imEngine } from '@/platform/im_engine'
import { OpenPage } from '@/platform/navigation'
import { find, type Lifecycle } from '@/platform/registry'
import { Newest } from '@/platform/state/Newest'

type Row = Lettered<SelectedContact>

/** A person or a group that can be chosen. For a group, `userID` is the group's id. */
export type Choice = SelectedContact & { isGroup?: true }

const MEMBER_PAGE_SIZE = 500

/** The list of a picker, which shows friends or a group's members, and the choice from it. */
export class SelectContactsController implements Lifecycle {
  @observableRef private accessor members: Row[] = []
  @observableShallow private accessor checked = new Map<string, Choice>()

  private readonly fixed: Set<string>
  private readonly page = find(OpenPage)
  private readonly friends: FriendListController | null
  private readonly memberships = new Newest()

  constructor(private readonly args: SelectContactsArgs) {
    this.fixed = observable.set(args.action === 'createGroup' ? args.defaultCheckedIDList : [])
    this.friends = args.action === 'remove' ? null : find(FriendListController)
  }

  get action() {
    return this.args.action
  }

  /** Sorted from A to Z. */
  get rows(): Row[] {
    return this.friends?.friendList ?? this.members
  }

  /** In the order in which they were chosen, without people who can't be chosen any more. */
  @computed get checkedList(): Choice[] {
    const rows = new Map(this.rows.map((row) => [row.userID, row]))
    return [...this.checked.values()]
      .filter((choice) => !this.isDefaultChecked(choice))
      .flatMap((choice) => (choice.isGroup ? choice : (rows.get(choice.userID) ?? [])))
  }

  /** The answer contains only people: no caller can use groups. */
  get result(): SelectedContact[] {
    return this.checkedList
      .filter(({ isGroup }) => !isGroup)
      .map(({ userID, nickname, faceURL, remark }) => ({ userID, nickname, faceURL, remark }))
  }

  onInit() {
    const { args } = this
    if (args.action !== 'createGroup') closeWithout('isOwnerOrAdmin', groupProfileOf(args.groupID))
    if (args.action === 'remove') void this.loadMembers(args.groupID)
    if (args.action === 'addMember') {
      reaction(
        () => this.rows,
        () => this.fixMembers(args.groupID),
        { signal: this.page.signal },
      )
    }
  }

  isChecked({ userID }: Choice) {
    return this.checked.has(userID)
  }

  /** Whether a person was chosen from the start. Such people can't be removed, and the answer leaves them out. */
  isDefaultChecked({ userID }: Choice) {
    return this.fixed.has(userID)
  }

  onTap(choice: Choice) {
    if (this.isDefaultChecked(choice)) return
    if (!this.checked.delete(choice.userID)) this.checked.set(choice.userID, choice)
  }

  /** The people whose id, name or remark contains the keyword. */
  search(keyword: string): Row[] {
    const wanted = keyword.toLowerCase()
    return this.rows.filter(({ userID, nickname, remark }) =>
      [userID, nickname, remark].some((text) => text?.toLowerCase().includes(wanted)),
    )
  }

  confirm() {
    if (!this.result.length) return toast('请至少选择一位成员')
    this.page.close(this.result)
  }

  /** Loads all members except the user. */
  private async loadMembers(groupID: string) {
    const people: SelectedContact[] = []
    for (let offset = 0; ; offset += MEMBER_PAGE_SIZE) {
      const page = await imEngine.getGroupMemberList({ groupID, filter: 0, offset, count: MEMBER_PAGE_SIZE })
      if (this.page.isClosed) return
      people.push(...page.map(({ userID, nickname, faceURL }) => ({ userID, nickname, faceURL, remark: '' })))
      if (page.length < MEMBER_PAGE_SIZE) break
    }
    this.members = underLetters(people.filter(({ userID }) => userID !== imEngine.userID))
  }

  /** Marks the friends who are already in the group, so that they can't be chosen. */
  private async fixMembers(groupID: string) {
    const userIDList = this.rows.map(({ userID }) => userID)
    if (!userIDList.length) return
    const members = await this.memberships.of(imEngine.getGroupMembersInfo({ groupID, userIDList }))
    for (const { userID } of members ?? []) this.fixed.add(userID)
  }
}
