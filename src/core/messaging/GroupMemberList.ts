import { AT_ALL } from '@/platform/im_engine/codes'
import { groupMembersInfoSchema } from '@/platform/im_engine/records'

/** What a group's member list is opened for: to look, or to choose members for something. */
export type GroupMemberOpType = 'view' | 'transferRight' | 'call' | 'at' | 'del' | 'followNotify'

/**
 * Opens "/group_member_list", which answers the chosen members; `transferRight` exactly one, `at` perhaps the one entry
 * `EVERYONE`.
 */
export interface GroupMemberListArgs {
  groupID: string
  /** Without it `view`. */
  opType?: GroupMemberOpType
  /** For `followNotify`. */
  maxSelCount?: number
  excludeUserIDs?: string[]
}

/** Stands for all members where some are mentioned. Its name goes into texts as it is: their readers may use another language. */
export const EVERYONE = groupMembersInfoSchema.parse({ userID: AT_ALL, nickname: '所有人' })
