/*
 * Lists the people barred from a group, page by page, and lets its owner take them off. Pages come
 * from the API, not from the messaging engine. After a successful removal the person is deleted
 * from the loaded list as well, without fetching it anew.
 */
import { Apis } from '@/api/Apis'
import type { FoundUser } from '@/api/records/FoundUser'
import { tryAgainText } from '@/core/failures/tryAgainText'
import { askToConfirm } from '@/design/dialog/askToConfirm'
import { MessagingQuestion } from '@/design/dialog/MessagingQuestion'
import { toast } from '@/design/overlay/feedback'
import { showRing } from '@/design/overlay/showRing'
import { whileLoading } from '@/design/overlay/whileLoading'
import { orRenew } from '@/design/refresh/orRenew'
import { PagedList } from '@/design/refresh/PagedList'
import { closeWithout } from '@/modules/im/records/groups/closeWithout'
import { groupProfileOf } from '@/modules/im/records/groups/groupProfileOf'
import type { RouteArgs } from '@/platform/navigation'
import type { Lifecycle } from '@/platform/registry'

/**
 * Goes both to the API and to PagedList, which must agree on how long a full page is.
 */
const PAGE_SIZE = 20

/** The people who may not join a group. */
export class GroupBlacklistController implements Lifecycle {
  readonly blacklist = new PagedList<FoundUser>(
    (page, options) => {
      // Read when a page is fetched, by which time the constructor has set it.
      const { groupID } = this
      return Apis.imGroupGetGroupBlackList({ page, size: PAGE_SIZE, groupID }, options)
    },
    { size: PAGE_SIZE, idOf: ({ userID }) => userID },
  )
  private readonly groupID: string

  constructor({ groupID }: RouteArgs<'/group_blacklist'>) {
    this.groupID = groupID
  }

  onInit() {
    closeWithout('isOwner', groupProfileOf(this.groupID))
    void this.blacklist.reload()
  }

  async removeFromBlacklist({ userID, nickname }: FoundUser) {
    const message = `确定将 "${nickname || '该成员'}" 移出群黑名单？`
    // Without a userID there is nobody to release, so it ends before asking.
    if (!userID || !(await askToConfirm({ look: MessagingQuestion, message }))) return
    const { groupID } = this
    const release = () => Apis.imGroupCancelGroupBlack({ groupID, userIDList: [userID] }, { quiet: true })
    try {
      await orRenew(whileLoading(release, { look: showRing }), this.blacklist)
    } catch (error) {
      console.warn('Taking somebody off the blacklist of a group:', error)
      // Returns before the row is removed, so a person who is still barred stays in the list.
      return toast(tryAgainText)
    }
    // Matches by userID, the same key that the list uses to tell its entries apart.
    this.blacklist.remove((blocked) => blocked.userID === userID)
    toast('已移出群黑名单')
  }
}
