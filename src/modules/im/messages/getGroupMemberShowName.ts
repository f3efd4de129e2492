import { StrRes } from '@/design/strings/StrRes'

/** How a notice names somebody: 你 for the reader, else by nickname. */
export const getGroupMemberShowName = (member: { userID: string; nickname: string }, me: string) =>
  member.userID === me ? StrRes.you : member.nickname
