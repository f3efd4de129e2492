import { StrRes } from '@/design/strings/StrRes'

/** How a notice names a person: 你 for the reader, otherwise the nickname. */
export const getGroupMemberShowName = (member: { userID: string; nickname: string }, me: string) =>
  member.userID === me ? StrRes.you : member.nickname
