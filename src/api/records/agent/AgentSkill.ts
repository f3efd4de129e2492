import * as z from 'zod/mini'
import { text, wholeOf } from '../atoms'

/** Something that the agent is good at. */
export const AgentSkill = z.object({
  name: text,
  displayName: text,
  description: text,
  /** The name of a drawing; empty for the general one. */
  icon: text,
  /** Only those with 1 are offered. */
  enabled: wholeOf(1),
})
export type AgentSkill = z.infer<typeof AgentSkill>
