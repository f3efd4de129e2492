/** Opens "/user_profile_panel". */
export interface UserProfilePanelArgs {
  userID: string
  /** Shown until the panel has asked for itself. */
  nickname?: string
  faceURL?: string
  /** Shows the person as a member of this group. */
  groupID?: string
  /** From a contact card: he can be added although the panel shows a group's member. */
  forceCanAdd?: boolean
}
