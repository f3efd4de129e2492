import * as z from 'zod/mini'
import { needed } from '../atoms'

/** One conversation with the agent. */
export const AgentSession = z.object({ sessionId: needed })
export type AgentSession = z.infer<typeof AgentSession>
