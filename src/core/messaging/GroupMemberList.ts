/** What a group's member list is opened for: to look, or to choose members for something. */
export type GroupMemberOpType = 'view' | 'transferRight' | 'call' | 'at' | 'del' | 'followNotify'

/**
 * Opens "/group_member_list", which answers the chosen members; `transferRight` exactly one, `at` perhaps the one entry
 * for everybody, whose `userID` is `AT_ALL`.
 */
export interface GroupMemberListArgs {
  groupID: string
  /** Without it `view`. */
  opType?: GroupMemberOpType
  /** For `followNotify`. */
  maxSelCount?: number
  excludeUserIDs?: string[]
}
