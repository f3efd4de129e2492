import type { GroupMembersInfo } from '@/platform/im_engine/records'

/** Adds a member or replaces their record. Sorts as the engine does: by role, then by who joined last. */
export function withMember(
  members: readonly GroupMembersInfo[],
  member: GroupMembersInfo,
): GroupMembersInfo[] {
  const isSame = ({ userID }: GroupMembersInfo) => userID === member.userID
  const all = members.some(isSame) ? members.map((one) => (isSame(one) ? member : one)) : [member, ...members]
  return all.sort((a, b) => b.roleLevel - a.roleLevel || b.joinTime - a.joinTime)
}
