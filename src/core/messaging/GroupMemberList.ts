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
  /** `view` if left out. */
  opType?: GroupMemberOpType
  /** How many members can be chosen with `followNotify`. */
  maxSelCount?: number
  excludeUserIDs?: string[]
}

/**
 * The entry for "everyone" among the members that a message can mention. Its name goes into the message as it is: the
 * readers may use another language.
 */
export const EVERYONE = groupMembersInfoSchema.parse({ userID: AT_ALL, nickname: '所有人' })
