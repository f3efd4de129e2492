import * as z from 'zod/mini'
import { orNull, text, whole } from '@/api/records/atoms'

/** The invitation to a call: what every message about that call carries, in this order. */
export const InvitationInfo = z.object({
  inviterUserID: text,
  inviteeUserIDList: z.array(z.string()),
  groupID: orNull(z.string()),
  roomID: text,
  /** How long the phone rings, in seconds. */
  timeout: whole,
  mediaType: z.enum(['audio', 'video']),
  sessionType: whole,
  platformID: whole,
})
export type InvitationInfo = z.infer<typeof InvitationInfo>
