import * as z from 'zod/mini'
import { Apis } from '@/api/Apis'
import { type GroupMembersInfo, groupMembersInfoSchema } from '@/platform/im_engine/records'

/** Asks the server for the members whose names in the group contain the text. The phone may not know all members. */
export async function searchMembers(groupId: string, nickname: string): Promise<GroupMembersInfo[]> {
  return z.parse(
    z.array(groupMembersInfoSchema),
    await Apis.imGroupGetGroupMemberInfoByNickname({ nickname, groupId }),
  )
}
