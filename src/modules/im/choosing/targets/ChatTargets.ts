import { computed, observable } from 'mobx'
import { showName } from '@/core/messaging/showName'
import { GroupListController } from '@/modules/im/records/groups/GroupListController'
import { FriendListController } from '@/modules/im/records/people/FriendListController'
import { SessionType } from '@/platform/im_engine/codes'
import { find } from '@/platform/registry'

/** A friend or a group to which something can be sent. */
export interface ChatTarget {
  /** The id of the friend or group. */
  sourceID: string
  sessionType: typeof SessionType.single | typeof SessionType.group
  /** The name that the user sees: for a friend, the remark if there is one. */
  nickname: string
  /** The name that everybody else sees. */
  publicName: string
  faceURL: string
  /** 1 for a friend. */
  memberCount: number
}

/** The type is part of the key, because a person and a group can have the same id. */
export const keyOf = ({ sessionType, sourceID }: Pick<ChatTarget, 'sessionType' | 'sourceID'>) =>
  `${sessionType}_${sourceID}`

/** The user's friends and groups, and the choice from them. Needs `FriendListController` and `GroupListController`. */
export class ChatTargets {
  @observable accessor keyword = ''

  protected readonly chosen = observable.set<string>()
  private readonly friends = find(FriendListController)
  private readonly groups: GroupListController | null

  constructor({ onlyFriends = false } = {}) {
    this.groups = onlyFriends ? null : find(GroupListController)
  }

  /** False if there may be none only because nothing has come yet. */
  get isKnown() {
    return this.friends.isKnown
  }

  /** Friends from A to Z, then groups. */
  @computed private get targets(): ChatTarget[] {
    const friends = this.friends.friendList.map((friend) => ({
      sourceID: friend.userID,
      sessionType: SessionType.single,
      nickname: showName(friend),
      publicName: friend.nickname,
      faceURL: friend.faceURL,
      memberCount: 1,
    }))
    const groups = (this.groups?.groups.items ?? []).map(({ groupID, groupName, faceURL, memberCount }) => ({
      sourceID: groupID,
      sessionType: SessionType.group,
      nickname: groupName,
      publicName: groupName,
      faceURL,
      memberCount,
    }))
    return [...friends, ...groups]
  }

  /** The friends and groups whose name contains the keyword. */
  @computed get filteredList(): ChatTarget[] {
    const keyword = this.keyword.trim().toLowerCase()
    return this.targets.filter(({ nickname }) => nickname.toLowerCase().includes(keyword))
  }

  /** In the order in which they were chosen, without friends and groups that are gone since. */
  @computed get checkedList(): ChatTarget[] {
    const targets = new Map(this.targets.map((target) => [keyOf(target), target]))
    return [...this.chosen].flatMap((key) => targets.get(key) ?? [])
  }

  isSelected(target: ChatTarget): boolean {
    return this.chosen.has(keyOf(target))
  }

  toggleSelected(target: ChatTarget) {
    const key = keyOf(target)
    if (!this.chosen.delete(key)) this.chosen.add(key)
  }
}
