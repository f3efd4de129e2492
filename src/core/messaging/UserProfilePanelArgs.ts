/** Opens "/user_profile_panel". */
export interface UserProfilePanelArgs {
  userID: string
  /** The name to show until the panel has loaded the profile. */
  nickname?: string
  faceURL?: string
  /** Shows the person as a member of this group. */
  groupID?: string
  /**
   * True when the panel is opened from a contact card: the person can then be added as a friend, even if the group
   * forbids it.
   */
  forceCanAdd?: boolean
}
