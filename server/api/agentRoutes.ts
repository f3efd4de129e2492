import * as z from 'zod/mini'
import type { Agent } from '../world/agent/Agent'
import { skills } from '../world/agent/seedAgent'
import type { StoredMessage, Turn } from '../world/agent/Turn'
import { writeTime } from '../world/writeTime'
import { id, type Paging, pageOf, paging, text } from './inputs'
import { nothing, openRoute, route, type Telling } from './route'

type AgentMemory = ReturnType<Agent['memory']['of']>[number]

const count = z._default(z.int(), 0)
const memoryFile = z.object({
  title: text,
  content: text,
  scope: z.enum(['user', 'project', 'global']),
  enabled: count,
  sortWeight: count,
})
const session = z.object({ sessionId: id })
const request = z.object({ requestId: id })

const decision = (name: string, isAllowed: boolean, isAlways: boolean) =>
  route(`POST /app/agent/permission/${name}/:requestId`, request, ({ user, input, world }) =>
    world.agent.decide(user.id, input.requestId, isAllowed, isAlways),
  )

export const agentRoutes = [
  route('POST /app/agent/session/create', nothing, ({ user, world }) => ({
    sessionId: world.agent.newSession(user.id).id,
  })),
  route('GET /app/agent/sessions', z.object(paging), ({ user, input, world }) =>
    agentPage(
      world.agent.sessionsOf(user.id).map(({ id }) => ({ sessionId: id })),
      input,
    ),
  ),
  route('GET /app/agent/messages/:sessionId', z.extend(session, paging), ({ user, input, world }) => {
    const { messages, turn } = world.agent.sessions.get(user.id, input.sessionId)
    const open = turn?.isOver === false ? turn.message : null
    const said = messages.filter((message) => message === open || hasSaid(message)).toReversed()
    if (turn && input.page === 1) turn.readByHistory()
    return agentPage(
      said.map((message) => ({ ...message, isStreaming: message === open })),
      input,
    )
  }),
  route(
    'POST /app/agent/chat',
    z.object({ sessionId: z.optional(id), message: z.string() }),
    ({ user, input, world }) => wholly(world.agent.chat(user.id, input.sessionId, input.message)),
  ),
  route('GET /app/agent/reconnect/:sessionId', session, ({ user, input, world, lastEventId }) => {
    const { turn } = world.agent.sessions.get(user.id, input.sessionId)
    return (signal: AbortSignal) => turn?.follow(signal, lastEventId) ?? silence()
  }),
  route('POST /app/agent/plan/approve', session, ({ user, input, world }) =>
    wholly(world.agent.approvePlan(user.id, input.sessionId)),
  ),
  route('POST /app/agent/plan/reject', session, ({ user, input, world }) => {
    world.agent.sessions.get(user.id, input.sessionId).plan = undefined
  }),
  route('POST /app/agent/cancel/:sessionId', session, ({ user, input, world }) =>
    world.agent.cancel(user.id, input.sessionId),
  ),
  decision('approve', true, false),
  decision('deny', false, false),
  decision('always-allow', true, true),
  decision('always-deny', false, true),
  route(
    'POST /app/agent/reply/:askRequestId',
    z.catchall(z.object({ askRequestId: id }), z.union([z.string(), z.array(z.string())])),
    ({ user, input: { askRequestId, ...answers }, world }) =>
      world.agent.reply(user.id, askRequestId, answers),
  ),

  openRoute('GET /app/agent/skills', nothing, () => skills),
  route('GET /app/agent/quota', nothing, ({ user, world }) => world.agent.quotaOf(user.id)),
  route('GET /app/agent/memory/list', nothing, ({ user, world }) =>
    world.agent.memory.of(user.id).map(memoryView),
  ),
  route('POST /app/agent/memory/add', memoryFile, ({ user, input, world }) =>
    memoryView(world.agent.memory.add(user.id, input)),
  ),
  route('PUT /app/agent/memory/update', z.extend(memoryFile, { id }), ({ user, input, world }) => {
    Object.assign(world.agent.memory.get(user.id, input.id), input)
  }),
  route('DELETE /app/agent/memory/delete/:id', z.object({ id }), ({ user, input, world }) =>
    world.agent.memory.remove(user.id, input.id),
  ),
]

/** Whether a message has any content. An answer without content isn't listed. */
const hasSaid = ({ content, contentBlocks }: StoredMessage) => Boolean(content || contentBlocks.length)

const wholly =
  (turn: Turn): Telling =>
  (signal) =>
    turn.follow(signal, 0)

async function* silence() {}

const agentPage = <T>(all: T[], paging: Paging) => ({ records: pageOf(all, paging).list, total: all.length })

/** A file of the agent's memory in the API's form, which has numbers as ids. */
const memoryView = ({ id, userId: _, createTime, ...file }: AgentMemory) => ({
  ...file,
  id: BigInt(id),
  createTime: writeTime(createTime),
})
