import * as z from 'zod/mini'
import { text } from '../atoms'

/** One conversation with the agent. */
export const AgentSession = z.object({ sessionId: text })
export type AgentSession = z.infer<typeof AgentSession>
