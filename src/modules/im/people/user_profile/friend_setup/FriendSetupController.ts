import { openChats } from '@/core/messaging/openChats'
import { askToConfirm } from '@/design/dialog/askToConfirm'
import { MessagingQuestion } from '@/design/dialog/MessagingQuestion'
import { showRing } from '@/design/overlay/showRing'
import { whileLoading } from '@/design/overlay/whileLoading'
import { imTexts } from '@/design/strings/imTexts'
import type { UserProfile } from '@/modules/im/records/people/UserProfile'
import { userProfileOf } from '@/modules/im/records/people/userProfileOf'
import { ImError, imEngine } from '@/platform/im_engine'
import { ErrorCode, singleConversationID } from '@/platform/im_engine/codes'
import { nav, OpenPage } from '@/platform/navigation'
import { find } from '@/platform/registry'
import { recommend } from './recommend'

/** What the user can do with a friend. */
export class FriendSetupController {
  readonly friend: UserProfile
  private readonly page = find(OpenPage)

  constructor(private readonly userID: string) {
    this.friend = userProfileOf(userID)
  }

  setFriendRemark() {
    return nav.to('/set_friend_remark', { userID: this.userID })
  }

  recommendToFriends() {
    return recommend(this.friend)
  }

  async toggleBlacklist() {
    if (this.friend.isBlacklist) return imEngine.removeBlacklist(this.userID)
    const isSure = await askToConfirm({ look: MessagingQuestion, message: imTexts.areYouSureAddBlacklist })
    if (isSure) await imEngine.addBlacklist(this.userID)
  }

  /** Ends the friendship, and deletes the chat from this user's devices. */
  async deleteFromFriendList() {
    const { userID } = this
    const isSure = await askToConfirm({
      message: imTexts.areYouSureDelFriend,
      confirmText: imTexts.delete,
    })
    if (!isSure) return
    await whileLoading(
      async () => {
        await imEngine.deleteFriend(userID).catch((error) => {
          // The friendship has ended already, on another phone or at an attempt that broke off. The chat may still be here.
          if (!(error instanceof ImError && error.code === ErrorCode.notFriends)) throw error
        })
        await imEngine.deleteConversation(singleConversationID(userID, imEngine.userID))
      },
      { look: showRing },
    )
    // If the deleted chat is open below this page, the user must not get back to it.
    if (openChats.some(({ conversationInfo }) => conversationInfo.userID === userID)) nav.backTo('/')
    else this.page.close()
  }
}
