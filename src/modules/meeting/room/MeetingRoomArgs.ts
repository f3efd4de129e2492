/** Which meeting, and who comes into it. */
export interface MeetingRoomArgs {
  roomId: string
  roomTitle: string
  userId: string
  userName: string
  avatarUrl?: string | null
  /** Its host, as long as nobody else has taken over; without one it is the user. */
  creatorId?: string
  meetingId?: string
  /** When it is planned to begin, in ms since 1970. */
  meetingStartTime?: number
}
