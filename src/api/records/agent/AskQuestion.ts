import * as z from 'zod/mini'
import { flag, listOf, text } from '../atoms'

/** Something that the agent wants to know before it goes on. */
export const AskQuestion = z.object({
  question: text,
  header: text,
  multiSelect: flag,
  /** Without any it is answered in the user's own words. */
  options: listOf(z.object({ label: text, description: text })),
})
export type AskQuestion = z.infer<typeof AskQuestion>
