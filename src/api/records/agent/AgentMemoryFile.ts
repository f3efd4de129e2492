import * as z from 'zod/mini'
import { id, orNull, text, textOf, truncated, whole } from '../atoms'

/** A text that the agent knows in every conversation. */
export const AgentMemoryFile = z.object({
  /** null until the server has it. */
  id: orNull(id),
  title: text,
  /** Markdown. */
  content: text,
  /** For whom: "user", "project" or "global". */
  scope: textOf('user'),
  /** 1: on. */
  enabled: truncated(1),
  sortWeight: whole,
})
export type AgentMemoryFile = z.infer<typeof AgentMemoryFile>
