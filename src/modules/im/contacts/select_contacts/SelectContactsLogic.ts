/*
 * Holds the state of a contact picker that serves three actions: creating a group, adding members
 * and removing them. The rows come from the friend list, or for a removal from the group's
 * members, loaded page by page. Taps change a set of chosen ids, and `checkedList` joins that set
 * with the current rows. Confirming closes the page with the result, so the opener gets its answer
 * through the navigation.
 */
import { computed, observable, observableRef, reaction } from 'mobx'
import type { SelectContactsArgs, SelectedContact } from '@/core/messaging/SelectContacts'
import { convertToAZList, type ISUserInfo } from '@/im_common/contacts/convertToAZList'
import { imEngine } from '@/platform/im_engine'
import { StackEntry } from '@/platform/navigation'
import { find, type Lifecycle } from '@/platform/registry'
import { Newest } from '@/platform/state/Newest'
import { Helper } from '@/x_app_design/overlay/Helper'
import { FriendListLogic } from '../friend_list/FriendListLogic'

type Row = ISUserInfo<SelectedContact>

const MEMBER_PAGE_SIZE = 500

/** The picker's rows, friends or a group's members, and which of them are chosen. */
export class SelectContactsLogic implements Lifecycle {
  /**
   * Filled for a removal only, and replaced as a whole: with a reference observable, pushing into
   * the array would go unnoticed.
   */
  @observableRef private accessor members: Row[] = []

  /**
   * Ids instead of rows, so that a choice survives when the rows are replaced by newer records.
   */
  private readonly checked = observable.set<string>()
  private readonly fixed: Set<string>
  private readonly page = find(StackEntry)
  private readonly friends: FriendListLogic | null
  private readonly memberships = new Newest()

  constructor(private readonly args: SelectContactsArgs) {
    this.fixed = observable.set(args.action === 'createGroup' ? args.defaultCheckedIDList : [])
    this.friends = args.action === 'remove' ? null : find(FriendListLogic)
  }

  get action() {
    return this.args.action
  }

  /** From A to Z. */
  get rows(): Row[] {
    // `friends` is null for a removal, which is what makes the members show.
    return this.friends?.friendList ?? this.members
  }

  /** In the order in which they were chosen, without those who can't be any more. */
  @computed get checkedList(): Row[] {
    const rows = new Map(this.rows.map((row) => [row.userID, row]))
    // With b, a and c chosen in this order, a fixed and c no longer among the rows, the answer is
    // just b. Someone taken back and chosen again moves to the end, as a set keeps the order of
    // insertion.
    return [...this.checked].filter((id) => !this.fixed.has(id)).flatMap((id) => rows.get(id) ?? [])
  }

  onInit() {
    const { args } = this
    if (args.action === 'remove') void this.loadMembers(args.groupID)
    if (args.action === 'addMember') {
      // The page's signal ends the reaction, so it doesn't outlive the picker.
      reaction(
        () => this.rows,
        () => this.fixMembers(args.groupID),
        { signal: this.page.signal },
      )
    }
  }

  isChecked({ userID }: Row) {
    return this.checked.has(userID)
  }

  /** Chosen from the start: it stays, and isn't part of the answer. */
  isDefaultChecked({ userID }: Row) {
    return this.fixed.has(userID)
  }

  onTap(row: Row) {
    if (this.isDefaultChecked(row)) return
    // `delete` tells whether the id was there, so one call both takes a choice back and shows that
    // there was none to take back.
    if (!this.checked.delete(row.userID)) this.checked.add(row.userID)
  }

  confirm() {
    if (!this.checkedList.length) return Helper.toast('请至少选择一位成员')
    // Copies the four fields, so that what the rows carry besides them doesn't leave the page.
    const result: SelectedContact[] = this.checkedList.map(({ userID, nickname, faceURL, remark }) => ({
      userID,
      nickname,
      faceURL,
      remark,
    }))
    this.page.close(result)
  }

  /** All but the user himself. */
  private async loadMembers(groupID: string) {
    const people: SelectedContact[] = []
    // A page that isn't full is the last one. 1200 members take the offsets 0, 500 and 1000, the
    // last giving 200; with exactly 1000, the third call gives none and ends the loop.
    for (let offset = 0; ; offset += MEMBER_PAGE_SIZE) {
      const page = await imEngine.getGroupMemberList({ groupID, filter: 0, offset, count: MEMBER_PAGE_SIZE })
      // The page may have been closed during the request; the remaining members are then not asked
      // for.
      if (this.page.isClosed) return
      people.push(...page.map(({ userID, nickname, faceURL }) => ({ userID, nickname, faceURL, remark: '' })))
      if (page.length < MEMBER_PAGE_SIZE) break
    }
    // Assigned only after the last page, so the list appears complete and sorted instead of
    // growing in steps.
    this.members = convertToAZList(people.filter(({ userID }) => userID !== imEngine.userID))
  }

  /** Friends who are in the group already can't be chosen. */
  private async fixMembers(groupID: string) {
    const userIDList = this.rows.map(({ userID }) => userID)
    if (!userIDList.length) return
    // `memberships` may answer with nothing, and then nobody is marked. Ids are only added to
    // `fixed`, never taken out.
    const members = await this.memberships.of(imEngine.getGroupMembersInfo({ groupID, userIDList }))
    for (const { userID } of members ?? []) this.fixed.add(userID)
  }
}
