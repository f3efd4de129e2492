import { computed, observable, observableShallow, reaction } from 'mobx'
import type { SelectContactsArgs, SelectedContact } from '@/core/messaging/SelectContacts'
import { askToConfirm } from '@/design/dialog/askToConfirm'
import { MessagingQuestion } from '@/design/dialog/MessagingQuestion'
import { toast } from '@/design/overlay/feedback'
import { Loaded } from '@/design/refresh/Loaded'
import { imTexts } from '@/design/strings/imTexts'
import { closeWithout } from '@/modules/im/records/groups/closeWithout'
import { groupProfileOf } from '@/modules/im/records/groups/groupProfileOf'
import { FriendListController } from '@/modules/im/records/people/FriendListController'
import { type Lettered, underLetters } from '@/modules/im/records/people/underLetters'
import { imEngine } from '@/platform/im_engine'
import { nav, OpenPage } from '@/platform/navigation'
import { find, type Lifecycle } from '@/platform/registry'
import { Newest } from '@/platform/state/Newest'
import { purposes } from './purposes'

type Row = Lettered<SelectedContact>

const MEMBER_PAGE_SIZE = 500

/** The list of a picker, which shows friends or a group's members, and the choice from it. */
export class SelectContactsController implements Lifecycle {
  @observableShallow private accessor checked = new Map<string, SelectedContact>()

  private readonly fixed: Set<string>
  private readonly page = find(OpenPage)
  private readonly friends: FriendListController | null
  /** null unless some are to be removed. */
  readonly members: Loaded<Row[]> | null
  private readonly memberships = new Newest()

  constructor(private readonly args: SelectContactsArgs) {
    this.fixed = observable.set(args.action === 'createGroup' ? args.defaultCheckedIDList : [])
    const isRemoving = args.action === 'remove'
    this.friends = isRemoving ? null : find(FriendListController)
    this.members = isRemoving ? new Loaded(() => this.readMembers(args.groupID), this.page.signal) : null
  }

  get purpose() {
    return purposes[this.args.action]
  }

  /** What is sent to the chosen, on one line. */
  get summary() {
    return 'summary' in this.args ? this.args.summary : ''
  }

  /** Sorted from A to Z. */
  get rows(): Row[] {
    return this.friends?.friendList ?? this.members?.value ?? []
  }

  /** False if the friends may be missing only because nothing has come yet. */
  get isKnown() {
    return this.friends?.isKnown
  }

  /** In the order in which they were chosen, without people who can't be chosen any more. */
  @computed get checkedList(): SelectedContact[] {
    const rows = new Map(this.rows.map((row) => [row.userID, row]))
    return [...this.checked.values()]
      .filter((choice) => !this.isDefaultChecked(choice))
      .flatMap((choice) => (choice.isGroup ? choice : (rows.get(choice.userID) ?? [])))
  }

  /** Has groups only where something is sent to them. */
  get result(): SelectedContact[] {
    return this.checkedList.filter(({ isGroup }) => !isGroup || this.purpose.isSending).map(plain)
  }

  onInit() {
    const { args } = this
    if ('groupID' in args) closeWithout('isOwnerOrAdmin', groupProfileOf(args.groupID))
    void this.members?.reload()
    if (args.action === 'addMember') {
      reaction(
        () => this.rows,
        () => this.fixMembers(args.groupID),
        { signal: this.page.signal },
      )
    }
  }

  isChecked({ userID }: SelectedContact) {
    return this.checked.has(userID)
  }

  /** Whether a person was chosen from the start. Such people can't be removed, and the answer leaves them out. */
  isDefaultChecked({ userID }: SelectedContact) {
    return this.fixed.has(userID)
  }

  onTap(choice: SelectedContact) {
    if (this.isDefaultChecked(choice)) return
    if (this.purpose.isForOne) void this.answerWith(choice)
    else if (!this.checked.delete(choice.userID)) this.checked.set(choice.userID, choice)
  }

  confirm() {
    if (!this.result.length) return toast('请至少选择一位成员')
    this.page.close(this.result)
  }

  /** Closes the page on which somebody was tapped: the picker, or a further page of it. */
  private async answerWith(choice: SelectedContact) {
    const page = nav.top!
    const isSure = await askToConfirm({ look: MessagingQuestion, message: imTexts.sendCarteConfirmHint })
    if (isSure) page.close([plain(choice)])
  }

  /** All members except the user. */
  private async readMembers(groupID: string): Promise<Row[]> {
    const people: SelectedContact[] = []
    while (!this.page.isClosed) {
      const next = { filter: 0, offset: people.length, count: MEMBER_PAGE_SIZE } as const
      const page = await imEngine.getGroupMemberList({ groupID, ...next })
      people.push(...page.map(({ userID, nickname, faceURL }) => ({ userID, nickname, faceURL, remark: '' })))
      if (page.length < MEMBER_PAGE_SIZE) break
    }
    return underLetters(people.filter(({ userID }) => userID !== imEngine.userID))
  }

  /** Marks the friends who are already in the group, so that they can't be chosen. */
  private async fixMembers(groupID: string) {
    const userIDList = this.rows.map(({ userID }) => userID)
    if (!userIDList.length) return
    const members = await this.memberships.of(imEngine.getGroupMembersInfo({ groupID, userIDList }))
    for (const { userID } of members ?? []) this.fixed.add(userID)
  }
}

/** Without what else the records have. */
const plain = ({ userID, nickname, faceURL, remark, isGroup }: SelectedContact): SelectedContact => ({
  userID,
  nickname,
  faceURL,
  remark,
  ...(isGroup && { isGroup }),
})
