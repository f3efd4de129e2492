import * as z from 'zod/mini'
import { filled, id, orNull, whole } from '../atoms'

/** How the home tab invites into a chat group. */
export const SpeakConfig = z.object({
  enable: filled(z.boolean(), true),
  /** Messages that one user may send a day; 0: any number. */
  userChatNum: whole,
  lastSendDate: orNull(z.string()),
  /** The longest message. */
  limitWordCount: filled(z.int(), 10),
  groupID: id,
})
export type SpeakConfig = z.infer<typeof SpeakConfig>
