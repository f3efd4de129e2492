import { showName } from '@/core/messaging/showName'
import { askToConfirm } from '@/design/dialog/askToConfirm'
import { MessagingQuestion } from '@/design/dialog/MessagingQuestion'
import { toast } from '@/design/overlay/feedback'
import { startCreateGroup } from '@/modules/im/choosing/create_group/startCreateGroup'
import type { Conversation } from '@/modules/im/records/conversations/Conversation'
import { ConversationController } from '@/modules/im/records/conversations/ConversationController'
import { friendOf } from '@/modules/im/records/people/friendOf'
import { imEngine } from '@/platform/im_engine'
import { nav, OpenPage, type RouteArgs } from '@/platform/navigation'
import { find, type Lifecycle } from '@/platform/registry'

/** The settings for a chat with one person. */
export class ChatSetupController implements Lifecycle {
  private readonly conversation: Conversation

  constructor({ conversationInfo }: RouteArgs<'/chat_setup'>) {
    this.conversation = find(ConversationController).conversationOf(conversationInfo)
  }

  onInit() {
    // The engine doesn't report the new name of a conversation without messages: it isn't listed.
    imEngine.on(
      'friendInfoChanged',
      (friend) => {
        if (friend.userID !== this.conversationInfo.userID) return
        this.conversation.info = {
          ...this.conversationInfo,
          showName: showName(friend),
          faceURL: friend.faceURL,
        }
      },
      find(OpenPage).signal,
    )
  }

  get conversationInfo() {
    return this.conversation.info
  }

  viewUserInfo() {
    const { userID, showName: nickname, faceURL } = this.conversationInfo
    return nav.to('/user_profile_panel', { userID, nickname, faceURL })
  }

  async createGroup() {
    const { userID, showName: nickname, faceURL } = this.conversationInfo
    // Everybody will read the name of the new group, so it is made of the person's own name, not of the user's remark.
    const friend = await friendOf(userID)
    await startCreateGroup([friend ?? { userID, nickname, faceURL, remark: '' }, imEngine.userInfo!])
  }

  async clearChatMessages() {
    if (!(await askToConfirm({ look: MessagingQuestion, message: '确定删除聊天记录？' }))) return
    await imEngine.clearConversation(this.conversationInfo.conversationID)
    toast('已删除聊天记录')
  }
}
