/** The meeting to enter, and the user who enters it. */
export interface MeetingRoomArgs {
  roomId: string
  roomTitle: string
  userId: string
  userName: string
  avatarUrl?: string | null
  /** The host, until somebody else takes over. If it is left out, the user is the host. */
  creatorId?: string
  meetingId?: string
  /** The planned beginning, in ms since 1970. */
  meetingStartTime?: number
  /** When the user has entered, in ms since 1970, if that was before a reload. */
  firstJoinedAt?: number | null
}
