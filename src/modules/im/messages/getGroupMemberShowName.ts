import { imTexts } from '@/design/strings/imTexts'

/** How a notice names a person: 你 for the reader, otherwise the nickname. */
export const getGroupMemberShowName = (member: { userID: string; nickname: string }, me: string) =>
  member.userID === me ? imTexts.you : member.nickname
