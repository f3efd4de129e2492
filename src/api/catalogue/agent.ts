import { del, get, of, post, put, stream } from '../endpoint'
import { AgentMemoryFile } from '../records/agent/AgentMemoryFile'
import { AgentMessage } from '../records/agent/AgentMessage'
import { agentPageOf } from '../records/agent/AgentPage'
import { AgentQuota } from '../records/agent/AgentQuota'
import { AgentSession } from '../records/agent/AgentSession'
import { AgentSkill } from '../records/agent/AgentSkill'
import { readAgentEvent } from '../records/agent/AgentSseEvent'
import { orNull, partOf } from '../records/atoms'
import { listUnder } from '../records/listUnder'

// Conversations

export const agentSessionCreate = post('/app/agent/session/create', { data: partOf(AgentSession) })
/** The conversations with the agent, the latest first. */
export const agentSessions = get('/app/agent/sessions', {
  cache: false,
  query: of<{ page: number; size: number }>(),
  data: agentPageOf(AgentSession),
})
/** The messages of a conversation, the newest first. */
export const agentMessages = get('/app/agent/messages/:sessionId', {
  cache: false,
  query: of<{ page: number; size: number }>(),
  data: agentPageOf(AgentMessage),
})

// Answers, told piece by piece

export const agentChat = stream('POST', '/app/agent/chat', { body: of<AgentTask>(), event: readAgentEvent })
/**
 * The events of the running answer that the caller has missed since the connection broke; none if no answer is
 * running.
 */
export const agentReconnect = stream('GET', '/app/agent/reconnect/:sessionId', { event: readAgentEvent })
export const agentPlanApprove = stream('POST', '/app/agent/plan/approve', {
  query: of<{ sessionId: string }>(),
  event: readAgentEvent,
})
export const agentPlanReject = post('/app/agent/plan/reject', { body: of<{ sessionId: string }>() })
/** Ends the running answer of this conversation. */
export const agentCancel = post('/app/agent/cancel/:sessionId')

// What the agent asks meanwhile

export const agentPermissionApprove = post('/app/agent/permission/approve/:requestId')
export const agentPermissionDeny = post('/app/agent/permission/deny/:requestId')
export const agentPermissionAlwaysAllow = post('/app/agent/permission/always-allow/:requestId')
export const agentPermissionAlwaysDeny = post('/app/agent/permission/always-deny/:requestId')
/**
 * Answers the agent's questions. `answers` has the texts of the questions as its keys; a question may allow several
 * answers.
 */
export const agentReply = post('/app/agent/reply/:askRequestId', {
  body: of<Record<string, string | string[]>>(),
})

// Skills, quota and memory

export const agentSkills = get('/app/agent/skills', { open: true, data: listUnder([], AgentSkill) })
export const agentQuota = get('/app/agent/quota', { cache: false, data: orNull(AgentQuota) })
export const agentMemoryList = get('/app/agent/memory/list', {
  cache: false,
  data: listUnder([], AgentMemoryFile),
})
export const agentMemoryAdd = post('/app/agent/memory/add', { body: of<Omit<AgentMemoryFile, 'id'>>() })
export const agentMemoryUpdate = put('/app/agent/memory/update', {
  body: of<AgentMemoryFile & { id: string }>(),
  // Here the id is a number, of up to 19 digits.
  written: ({ id, ...memory }) => ({ id: /^\d+$/.test(id) ? BigInt(id) : id, ...memory }),
})
export const agentMemoryDelete = del('/app/agent/memory/delete/:id')

interface AgentTask {
  /** The conversation to go on with. Without it a new one begins. */
  sessionId?: string
  message: string
  skillName?: string
  /** The addresses of the uploaded files. */
  attachments?: string[]
}
