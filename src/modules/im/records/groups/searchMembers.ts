import * as z from 'zod/mini'
import { Apis } from '@/api/Apis'
import { type GroupMembersInfo, groupMembersInfoSchema } from '@/platform/im_engine/records'

/** The members of a group whose names there hold the word, of whom a phone may not know all. */
export async function searchMembers(groupId: string, nickname: string): Promise<GroupMembersInfo[]> {
  return z.parse(
    z.array(groupMembersInfoSchema),
    await Apis.imGroupGetGroupMemberInfoByNickname({ nickname, groupId }),
  )
}
