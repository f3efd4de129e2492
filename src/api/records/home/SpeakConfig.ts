import * as z from 'zod/mini'
import { flagOf, id, text, whole, wholeOf } from '../atoms'

/** How the home tab invites into a chat group. */
export const SpeakConfig = z.object({
  enable: flagOf(true),
  /** Messages that one user may send a day; 0: any number. */
  userChatNum: whole,
  lastSendDate: text,
  /** The longest message. */
  limitWordCount: wholeOf(10),
  groupID: id,
})
export type SpeakConfig = z.infer<typeof SpeakConfig>
