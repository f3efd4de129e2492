import type { GroupMembersInfo } from '@/platform/im_engine/records'

/** The members whose names hold what is searched for, in any letter case; all for an empty search. */
export function membersNamed(members: readonly GroupMembersInfo[], searchText: string): GroupMembersInfo[] {
  const wanted = searchText.trim().toLowerCase()
  return members.filter(({ nickname }) => nickname.toLowerCase().includes(wanted))
}
