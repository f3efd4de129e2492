import type { Message } from '@/platform/im_engine/records'

/** The chat's line about a message that somebody put on top. */
export const getPinnedMessage = ({ sendID, senderNickname }: Message, me: string) =>
  sendID === me ? '你置顶了一条消息' : `${senderNickname} 置顶了一条消息`
