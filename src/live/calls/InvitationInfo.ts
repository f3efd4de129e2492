import * as z from 'zod/mini'
import { listOf, needed, oneOf, text, textOf, whole } from '@/api/records/atoms'

/** The invitation to a call: what every message about that call carries, in this order. */
export const InvitationInfo = z.object({
  inviterUserID: text,
  inviteeUserIDList: listOf(needed),
  groupID: textOf(null),
  roomID: text,
  /** How long the phone rings, in seconds. */
  timeout: whole,
  mediaType: oneOf(['audio', 'video'], 'audio'),
  sessionType: whole,
  platformID: whole,
})
export type InvitationInfo = z.infer<typeof InvitationInfo>
