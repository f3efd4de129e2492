import * as z from 'zod/mini'
import { filled, orNull, text, truncated } from '../atoms'

/** A text that the agent knows in every conversation. */
export const AgentMemoryFile = z.object({
  /** null until the server has it. */
  id: orNull(truncated(0)),
  title: text,
  /** Markdown. */
  content: text,
  /** For whom: "user", "project" or "global". */
  scope: filled(z.string(), 'user'),
  /** 1: on. */
  enabled: truncated(1),
  sortWeight: truncated(0),
})
export type AgentMemoryFile = z.infer<typeof AgentMemoryFile>
