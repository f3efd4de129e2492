import { askToConfirm } from '@/design/dialog/askToConfirm'
import { MessagingQuestion } from '@/design/dialog/MessagingQuestion'
import { toast } from '@/design/overlay/feedback'
import { showRing } from '@/design/overlay/showRing'
import { whileLoading } from '@/design/overlay/whileLoading'
import { cantInviteText } from '@/modules/im/choosing/create_group/cantInviteText'
import { refusedAmong } from '@/modules/im/choosing/create_group/refusedAmong'
import type { Conversation } from '@/modules/im/records/conversations/Conversation'
import { ConversationController } from '@/modules/im/records/conversations/ConversationController'
import type { GroupProfile } from '@/modules/im/records/groups/GroupProfile'
import { groupProfileOf } from '@/modules/im/records/groups/groupProfileOf'
import { imEngine } from '@/platform/im_engine'
import type { GroupMembersInfo } from '@/platform/im_engine/records'
import { nav, type RouteArgs } from '@/platform/navigation'
import { find, type Lifecycle } from '@/platform/registry'
import { quitGroup } from '../quitGroup'
import { reportJoined } from '../reportJoined'

/** What phones of all makes say when they invite or remove somebody. Whoever approves an invitation may read it. */
const REASONS = { invited: 'Come on baby', removed: 'Get out baby' }

/** The user's settings for a group's chat, and everything that they can do with the group. */
export class GroupSetupController implements Lifecycle {
  readonly group: GroupProfile
  private readonly conversation: Conversation

  constructor({ conversationInfo }: RouteArgs<'/group_chat_setup'>) {
    this.group = groupProfileOf(conversationInfo.groupID)
    this.conversation = find(ConversationController).conversationOf(conversationInfo)
  }

  onInit() {
    void this.group.loadMembers()
  }

  get conversationInfo() {
    return this.conversation.info
  }

  get isNotDisturb() {
    return this.conversationInfo.recvMsgOpt !== 0
  }

  get isConversationFolded() {
    return this.conversation.isFolded
  }

  // ---- the chat ----

  async setConversationPinned(isPinned: boolean) {
    if (await this.conversation.set({ isPinned })) toast(isPinned ? '已置顶聊天' : '已取消置顶')
  }

  async setConversationFolded(isFolded: boolean) {
    const { groupID } = this.group
    const isSet = await this.conversation.set({ ex: { isFolded, userID: imEngine.userID, groupID } })
    if (isSet) toast(isFolded ? '已折叠该聊天' : '已取消折叠该聊天')
  }

  setNotDisturb(isOn: boolean) {
    return this.conversation.set({ recvMsgOpt: isOn ? 2 : 0 })
  }

  async clearGroupMessages() {
    if (!(await askToConfirm({ look: MessagingQuestion, message: '确定删除群组消息记录？' }))) return
    await whileLoading(() => this.clear(), { look: showRing })
    toast('已删除群组消息')
  }

  private clear() {
    return imEngine.clearConversation(this.conversationInfo.conversationID)
  }

  // ---- the group ----

  async addMember() {
    const { groupID } = this.group
    const people = await nav.to('/select_contacts', { action: 'addMember', groupID })
    if (!people) return
    const userIDList = people.map(({ userID }) => userID)
    try {
      await whileLoading(() => imEngine.inviteUserToGroup({ groupID, userIDList, reason: REASONS.invited }), {
        look: showRing,
      })
      reportJoined({ groupID, userIDs: userIDList })
    } catch (error) {
      const refused = refusedAmong(people, error)
      if (!refused.length) throw error
      toast(cantInviteText(refused))
    }
  }

  async removeMember() {
    const { groupID } = this.group
    const people = await nav.to('/select_contacts', { action: 'remove', groupID })
    if (!people) return
    const userIDList = people.map(({ userID }) => userID)
    const removal = { groupID, userIDList, reason: REASONS.removed }
    await whileLoading(() => imEngine.kickGroupMember(removal), { look: showRing })
  }

  /** Opens a member's profile, if the group allows its members to see each other's. */
  viewMemberInfo({ groupID, userID, nickname, faceURL }: GroupMembersInfo) {
    if (this.group.groupInfo?.lookMemberInfo === 1) return
    void nav.to('/user_profile_panel', { userID, nickname, faceURL, groupID })
  }

  /** Leaves the group. If the user is no longer in it, only clears its chat. */
  async quitGroup() {
    if (this.group.isJoinedGroup) return quitGroup(this.group)
    const clearing = this.clear()
    nav.backTo('/')
    await clearing
  }
}
