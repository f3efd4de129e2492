import { imTexts } from '@/design/strings/imTexts'
import { messageSummary } from '@/modules/im/messages/messageSummary'
import { chatTimeText } from '@/modules/im/messages/time/chatTimeText'
import { FIRST_NOTICE, GroupAtType, SessionType } from '@/platform/im_engine/codes'
import type { ConversationInfo } from '@/platform/im_engine/records'

/** The texts in a conversation's row. */
export const conversationTexts = {
  getShowName: ({ showName, userID }: ConversationInfo) => (showName.trim() ? showName : userID),

  getTime: ({ latestMsgSendTime }: ConversationInfo) =>
    latestMsgSendTime ? chatTimeText(latestMsgSendTime) : '',

  getConversationAtHint({ groupAtType }: ConversationInfo): string {
    if (groupAtType === GroupAtType.me || groupAtType === GroupAtType.both) return imTexts.convListMentionAtMe
    return groupAtType === GroupAtType.everyone ? imTexts.convListMentionAtAll : ''
  },

  getPrefixTag: ({ groupAtType }: ConversationInfo) =>
    groupAtType === GroupAtType.announcement ? `[${imTexts.groupAc}]` : '',

  /** The draft, or else the newest message. In groups, the name of its sender comes first. */
  getContent({ draftText, latestMsg, conversationType }: ConversationInfo, me: string): string {
    if (draftText || !latestMsg) return draftText
    const summary = messageSummary(latestMsg, me)
    const isNamed =
      conversationType !== SessionType.single &&
      latestMsg.sendID !== me &&
      latestMsg.contentType < FIRST_NOTICE
    return isNamed ? `${latestMsg.senderNickname}: ${summary}` : summary
  },
}
