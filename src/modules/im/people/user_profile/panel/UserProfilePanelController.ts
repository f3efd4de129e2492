import { computed } from 'mobx'
import { Apis } from '@/api/Apis'
import { tryAgainText } from '@/core/failures/tryAgainText'
import { showName } from '@/core/messaging/showName'
import type { UserProfilePanelArgs } from '@/core/messaging/UserProfilePanelArgs'
import { askToConfirm } from '@/design/dialog/askToConfirm'
import { MessagingQuestion } from '@/design/dialog/MessagingQuestion'
import { toast } from '@/design/overlay/feedback'
import { showRing } from '@/design/overlay/showRing'
import { whileLoading } from '@/design/overlay/whileLoading'
import { copy } from '@/design/text/copy'
import { Calls } from '@/live/calls/Calls'
import { ConversationController } from '@/modules/im/records/conversations/ConversationController'
import type { UserProfile } from '@/modules/im/records/people/UserProfile'
import { userProfileOf } from '@/modules/im/records/people/userProfileOf'
import { imEngine } from '@/platform/im_engine'
import { nav, OpenPage } from '@/platform/navigation'
import { find, type Lifecycle } from '@/platform/registry'
import { GroupMemberProfile } from './GroupMemberProfile'
import { MuteDurationSheet } from './MuteDurationSheet'

/** One person, and what the user can do with them. */
export class UserProfilePanelController implements Lifecycle {
  readonly userInfo: UserProfile
  /** The person as the member of a group; null if the panel wasn't opened from a group. */
  readonly member: GroupMemberProfile | null
  private readonly page = find(OpenPage)
  private readonly conversations = find(ConversationController)

  constructor(private readonly args: UserProfilePanelArgs) {
    this.userInfo = userProfileOf(args.userID)
    this.member = args.groupID ? new GroupMemberProfile(args.groupID, args.userID, this.page.signal) : null
  }

  onInit() {
    this.member?.onInit()
    void this.userInfo.load()
  }

  @computed get showName(): string {
    const { nickname, remark } = this.userInfo
    const name = this.member?.memberInfo?.nickname || nickname || this.args.nickname || ''
    return remark.trim() ? `${name}(${remark})` : name
  }

  get faceURL() {
    return this.userInfo.faceURL || this.args.faceURL
  }

  /** Groups whose members may add each other don't show their ids. */
  get showsID() {
    return !this.member || this.member.groupInfo?.applyMemberFriend === 0
  }

  /** Whether the user can add the person as a friend. False until it is known that they aren't one, and may be asked. */
  @computed get canAdd() {
    const { userInfo, member, args } = this
    if (userInfo.isMyself || userInfo.isFriendship !== false || !userInfo.allowAddFriend) return false
    return !member || args.forceCanAdd || member.memberFriendingAllowed
  }

  get canViewInfo() {
    const { isFriendship, isMyself } = this.userInfo
    return isFriendship || isMyself || this.member?.memberInfoOpen
  }

  toChat() {
    return this.conversations.toChat({ userID: this.args.userID })
  }

  call() {
    return find(Calls).call({
      userID: this.args.userID,
      name: showName(this.userInfo),
      faceURL: this.faceURL ?? '',
    })
  }

  addFriend() {
    return nav.to('/send_verification_application', { userID: this.args.userID })
  }

  copyID() {
    return copy(this.args.userID)
  }

  viewPersonalInfo() {
    const { userID } = this.args
    return this.userInfo.isMyself ? nav.to('/user/profile') : nav.to('/personal_info', { userID })
  }

  friendSetup() {
    return nav.to('/friend_setup', { userID: this.args.userID })
  }

  /** Mutes the member for as long as the user chooses, or lets them speak again. */
  async toggleMute() {
    const { member } = this
    const seconds = member?.memberMuted ? 0 : await MuteDurationSheet.show()
    if (seconds !== undefined) await member?.mute(seconds)
  }

  async addToGroupBlacklist() {
    const { userID, groupID } = this.args
    if (!groupID || !(await askToConfirm({ look: MessagingQuestion, message: '确定将该成员加入群黑名单？' })))
      return
    const userIDList = [userID]
    try {
      await whileLoading(
        async () => {
          await Apis.imGroupSetGroupBlack({ groupID, userIDList }, { quiet: true })
          await imEngine.kickGroupMember({ groupID, userIDList, reason: '' })
        },
        { look: showRing },
      )
    } catch (error) {
      console.warn('Blocking a member of a group:', error)
      return toast(tryAgainText)
    }
    toast('已加入群黑名单并移出群聊')
    this.page.close()
  }
}
