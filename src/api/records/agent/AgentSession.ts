import * as z from 'zod/mini'
import { id } from '../atoms'

/** One conversation with the agent. */
export const AgentSession = z.object({ sessionId: id })
export type AgentSession = z.infer<typeof AgentSession>
