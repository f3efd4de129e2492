import type { GroupMembersInfo } from '@/platform/im_engine/records'
import { nav } from '@/platform/navigation'
import { AtMemberSheet } from './AtMemberSheet'
import { AtMembers } from './AtMembers'

export type AtMember = Pick<GroupMembersInfo, 'userID' | 'nickname'>

/** Lets the user choose whom to mention: one member, several, or everyone. undefined if they choose nobody. */
export async function showAtMemberSheet(groupID: string): Promise<AtMember[] | undefined> {
  const members = new AtMembers(groupID)
  void members.load()
  const chosen = await nav.show<AtMember[]>((close) => <AtMemberSheet members={members} onClose={close} />, {
    kind: 'sheet',
  })
  members.close()
  return chosen
}
