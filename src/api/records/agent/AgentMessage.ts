import * as z from 'zod/mini'
import { flag, id, keyed, looseListOf, partOf, raw, text } from '../atoms'

/** A piece of what the agent has said, thought or done. */
export const AgentContentBlock = z.object({
  /** "text", "thinking", "tool_use" or "tool_result". */
  type: text,
  text,
  thinking: text,
  /** Of the call, or of the one that a result answers. */
  id,
  /** The tool's. */
  name: text,
  input: partOf(keyed),
  /** A tool's result. */
  content: text,
  isError: flag,
})
export type AgentContentBlock = z.infer<typeof AgentContentBlock>

/** One message of a conversation's history. */
export const AgentMessage = z.pipe(
  z.object({
    uuid: text,
    type: text,
    role: text,
    content: text,
    /** More of it may come. */
    isStreaming: flag,
    /** "cancelled" if somebody has stopped the answer. */
    stopReason: raw,
    contentBlocks: looseListOf(AgentContentBlock),
  }),
  z.transform(({ type, role, ...message }) => ({
    ...message,
    /** "tool_result" is a tool's answer to the agent, which nobody reads. */
    type: type || role || 'user',
    role: role || 'user',
  })),
)
export type AgentMessage = z.infer<typeof AgentMessage>
