import { computed, observable } from 'mobx'
import type { ForwardChoice, ForwardSelectArgs } from '@/core/messaging/ForwardChoice'
import { showName } from '@/im_common/contacts/showName'
import { SessionType } from '@/platform/im_engine/codes'
import { StackEntry } from '@/platform/navigation'
import { find } from '@/platform/registry'
import { Helper } from '@/x_app_design/overlay/Helper'
import { FriendListLogic } from '../contacts/friend_list/FriendListLogic'
import { GroupListLogic } from '../groups/group_list/GroupListLogic'
import { showForwardConfirmSheet } from './ForwardConfirmSheet'

/** A friend or a group that something can go to. */
export interface ForwardTarget {
  /** The id of the friend or group. */
  sourceID: string
  sessionType: typeof SessionType.single | typeof SessionType.group
  nickname: string
  faceURL: string
}

/** A person and a group may have the same id. */
export const keyOf = ({ sessionType, sourceID }: ForwardTarget) => `${sessionType}_${sourceID}`

/** Has the user choose to whom something goes. */
export class ChatForwardLogic {
  /** Once begun, it lasts as long as the page. */
  @observable accessor isMultiSelect = false
  @observable accessor keyword = ''

  private readonly chosen = observable.set<string>()
  private readonly page = find(StackEntry)
  private readonly friends = find(FriendListLogic)
  private readonly groups: GroupListLogic | null

  constructor(private readonly args: ForwardSelectArgs) {
    this.groups = args.onlyFriends ? null : find(GroupListLogic)
  }

  get allowMulti() {
    return this.args.allowMulti !== false
  }

  get canShareToWeChat() {
    return this.args.canShareToWeChat === true
  }

  @computed get title(): string {
    const { pageTitle, scene } = this.args
    if (pageTitle?.trim()) return pageTitle
    if (scene === 'sendUserCard') return '选择朋友'
    return this.isMultiSelect ? '选择联系人' : '选择聊天'
  }

  /** Friends from A to Z, then groups. */
  @computed private get targets(): ForwardTarget[] {
    const friends = this.friends.friendList.map((friend) => ({
      sourceID: friend.userID,
      sessionType: SessionType.single,
      nickname: showName(friend),
      faceURL: friend.faceURL,
    }))
    const groups = (this.groups?.groups.items ?? []).map(({ groupID, groupName, faceURL }) => ({
      sourceID: groupID,
      sessionType: SessionType.group,
      nickname: groupName,
      faceURL,
    }))
    return [...friends, ...groups]
  }

  /** Those whose name holds the keyword. */
  @computed get filteredList(): ForwardTarget[] {
    const keyword = this.keyword.trim().toLowerCase()
    return this.targets.filter(({ nickname }) => nickname.toLowerCase().includes(keyword))
  }

  /** In the order in which they were chosen, without those who have gone since. */
  @computed get checkedList(): ForwardTarget[] {
    const targets = new Map(this.targets.map((target) => [keyOf(target), target]))
    return [...this.chosen].flatMap((key) => targets.get(key) ?? [])
  }

  isSelected(target: ForwardTarget): boolean {
    return this.chosen.has(keyOf(target))
  }

  toggleSelected(target: ForwardTarget) {
    const key = keyOf(target)
    if (!this.chosen.delete(key)) this.chosen.add(key)
  }

  /** A tap on a row. */
  onTap(target: ForwardTarget) {
    if (this.isMultiSelect) this.toggleSelected(target)
    else void this.confirm([target])
  }

  /** Asks once more, for words to go with it too; then the page answers. */
  async confirm(targets = this.checkedList) {
    if (targets.length === 0) return Helper.toast('请选择联系人')
    const title = this.args.scene === 'sendUserCard' ? '发送给' : '转发给'
    const customEx = await showForwardConfirmSheet({ title, targets })
    if (customEx === undefined) return
    const checkedList = targets.map(({ sessionType, sourceID }) =>
      sessionType === SessionType.group ? { groupID: sourceID } : { userID: sourceID },
    )
    this.page.close({ checkedList, customEx } satisfies ForwardChoice)
  }

  shareToWeChat() {
    this.page.close({ checkedList: [], weChatShare: true } satisfies ForwardChoice)
  }
}
