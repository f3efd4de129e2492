import type { Message } from '@/platform/im_engine/records'

/** The line in a chat which tells that somebody has put a message on top. */
export const pinnedText = ({ sendID, senderNickname }: Message, me: string) =>
  sendID === me ? '你置顶了一条消息' : `${senderNickname} 置顶了一条消息`
