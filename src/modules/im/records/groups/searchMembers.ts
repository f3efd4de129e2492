import * as z from 'zod/mini'
import { Apis } from '@/api/Apis'
import { listUnder } from '@/api/records/listUnder'
import { type GroupMembersInfo, groupMembersInfoSchema } from '@/platform/im_engine/records'

const Members = listUnder([], groupMembersInfoSchema)

/** Asks the server for the members whose names in the group contain the text. The phone may not know all members. */
export async function searchMembers(groupId: string, nickname: string): Promise<GroupMembersInfo[]> {
  return z.parse(Members, await Apis.imGroupGetGroupMemberInfoByNickname({ nickname, groupId }))
}
