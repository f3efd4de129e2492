import * as z from 'zod/mini'
import { text, textOf, whole, wholeOf } from '../atoms'

/** A text that the agent knows in every conversation. */
export const AgentMemoryFile = z.object({
  /** null until the server has it. */
  id: textOf(null),
  title: text,
  /** Markdown. */
  content: text,
  /** For whom: "user", "project" or "global". */
  scope: textOf('user'),
  /** 1: on. */
  enabled: wholeOf(1),
  sortWeight: whole,
})
export type AgentMemoryFile = z.infer<typeof AgentMemoryFile>
