import { StrRes } from '@/design/strings/StrRes'

/** How a notice names a person: 你 if he is the reader, otherwise by nickname. */
export const getGroupMemberShowName = (member: { userID: string; nickname: string }, me: string) =>
  member.userID === me ? StrRes.you : member.nickname
