import type { GroupMembersInfo } from '@/platform/im_engine/records'

/** The members whose names contain the text, in capital or small letters. An empty text finds all. */
export function membersNamed(members: readonly GroupMembersInfo[], searchText: string): GroupMembersInfo[] {
  const wanted = searchText.trim().toLowerCase()
  return members.filter(({ nickname }) => nickname.toLowerCase().includes(wanted))
}
