import { Apis } from '@/api/Apis'
import { toast } from '@/design/overlay/feedback'
import { ConversationController } from '@/modules/im/records/conversations/ConversationController'
import type { GroupProfile } from '@/modules/im/records/groups/GroupProfile'
import { groupProfileOf } from '@/modules/im/records/groups/groupProfileOf'
import { imEngine } from '@/platform/im_engine'
import { eachView, nav, OpenPage, type RouteArgs } from '@/platform/navigation'
import { find, type Lifecycle } from '@/platform/registry'

/** The page of one group, for its members and for people who may want to join. */
export class GroupProfilePanelController implements Lifecycle {
  readonly group: GroupProfile
  private readonly page = find(OpenPage)
  private readonly conversations = find(ConversationController)
  private isEntering = false

  constructor(private readonly args: RouteArgs<'/group_profile_panel'>) {
    this.group = groupProfileOf(args.groupID)
  }

  onInit() {
    // Outsiders aren't told when a group changes. So it is loaded again whenever the user comes back to this page.
    eachView(this.page, () => this.group.load())
    void this.group.loadMembers()
  }

  /** Opens the group's chat, or asks to join the group. */
  async enterGroup() {
    const { groupID, isJoinedGroup } = this.group
    if (this.isEntering) return
    this.isEntering = true
    try {
      if (isJoinedGroup) return await this.conversations.toChat({ groupID })
      if (await this.isBlocked()) return toast('您已被该群拉黑，无法申请加入')
      if (!this.page.isClosed) void nav.to('/send_verification_application', this.args)
    } finally {
      this.isEntering = false
    }
  }

  /** If the server doesn't answer, the user may ask to join: the group itself refuses people whom it has blocked. */
  private isBlocked(): Promise<boolean> {
    return Apis.imGroupInBlack({ groupID: this.args.groupID, userID: imEngine.userID }).catch(() => false)
  }
}
