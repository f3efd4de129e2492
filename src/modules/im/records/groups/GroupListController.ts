import { computed, observable } from 'mobx'
import { PagedList } from '@/design/refresh/PagedList'
import { ConversationController } from '@/modules/im/records/conversations/ConversationController'
import { needKnownList } from '@/modules/im/records/knownList'
import { imEngine } from '@/platform/im_engine'
import type { GroupInfo } from '@/platform/im_engine/records'
import { OpenPage } from '@/platform/navigation'
import { find, type Lifecycle } from '@/platform/registry'

const CHANGES = ['joinedGroupAdded', 'joinedGroupDeleted', 'groupInfoChanged', 'syncFinish'] as const

/** All groups of which the user is a member. One tab shows those that they own, the other all the rest. */
export class GroupListController implements Lifecycle {
  /** The chosen tab: 0 for the user's own groups, 1 for the others. */
  @observable accessor index = 0
  readonly groups = new PagedList<GroupInfo>(async () => ({
    list: await needKnownList(() => imEngine.getJoinedGroups()),
    hasMore: false,
  }))
  private readonly page = find(OpenPage)
  private readonly conversations = find(ConversationController)

  @computed get ownGroups() {
    return this.groups.items.filter(isOwn)
  }

  @computed get otherGroups() {
    return this.groups.items.filter((group) => !isOwn(group))
  }

  onInit() {
    for (const change of CHANGES) {
      imEngine.on(change, () => this.groups.reload(), this.page.signal)
    }
    void this.groups.reload()
  }

  toGroupChat({ groupID }: GroupInfo) {
    return this.conversations.toChat({ groupID, offUntilHome: false })
  }
}

const isOwn = ({ ownerUserID }: GroupInfo) => ownerUserID === imEngine.userID
