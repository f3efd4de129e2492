import * as z from 'zod/mini'
import { withoutTurns } from '@/platform/text/withoutTurns'
import { readJson } from '../../readJson'
import type { ServerEvent } from '../../serverEvents'
import { flagOf, jsonOf, listOf, orNull, partOf, text, whole, wholeAmount, wholeListOf } from '../atoms'
import { AskQuestion } from './AskQuestion'

const textOrNull = orNull(z.string().check(z.overwrite(withoutTurns)))

export const AgentTaskPlan = z.object({
  objective: text,
  steps: wholeListOf(z.object({ id: whole, description: text })),
})

export type AgentTaskPlan = z.infer<typeof AgentTaskPlan>

const fields = z.object({
  type: z.string(),
  /** The next piece of what is said or thought. */
  delta: textOrNull,
  toolUseId: textOrNull,
  toolName: textOrNull,
  toolInput: textOrNull,
  toolResult: textOrNull,
  toolIsError: flagOf(null),
  error: textOrNull,
  sessionId: textOrNull,
  /** Of a tool that waits for the user's permission. */
  requestId: textOrNull,
  planContent: partOf(AgentTaskPlan),
  stepId: wholeAmount,
  totalSteps: wholeAmount,
  stepDescription: textOrNull,
  stepStatus: textOrNull,
  askRequestId: textOrNull,
  /** Come as a list, or as the JSON text of one. */
  questions: partOf(jsonOf(listOf(AskQuestion))),
})

/** One thing that the agent tells while it answers. `type` says which, and thereby which fields it has. */
export type AgentSseEvent = z.infer<typeof fields> & { id?: string }

/** An event that isn't what it should be is read as a text under its name. */
export function readAgentEvent({ name, data, id }: ServerEvent): AgentSseEvent {
  const read = fields.safeParse(objectIn(data, name))
  return { ...(read.success ? read.data : z.parse(fields, { type: name, delta: data })), id }
}

function objectIn(data: string, name: string): unknown {
  try {
    const value = readJson(data)
    if (value === null || typeof value !== 'object' || Array.isArray(value)) return null
    const type = Object(value).type
    return { ...Object(value), type: type === null ? 'unknown' : type === undefined ? name : type || name }
  } catch {
    return null
  }
}
