/** A message on the page 言叙叙. */
export interface SpokenMessage {
  userId: string
  avatarUrl: string
  timestamp: number
  msg: string
  messageId?: string
}
