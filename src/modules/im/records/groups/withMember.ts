import type { GroupMembersInfo } from '@/platform/im_engine/records'

/** The members with the newest record of one of them, in the engine's order: by role, then who came last first. */
export function withMember(
  members: readonly GroupMembersInfo[],
  member: GroupMembersInfo,
): GroupMembersInfo[] {
  const isHe = ({ userID }: GroupMembersInfo) => userID === member.userID
  const all = members.some(isHe) ? members.map((one) => (isHe(one) ? member : one)) : [member, ...members]
  return all.sort((a, b) => b.roleLevel - a.roleLevel || b.joinTime - a.joinTime)
}
