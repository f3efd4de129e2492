import type { AgentMemoryFile } from '@/api/records/agent/AgentMemoryFile'
import { Owned } from '../Owned'
import { Refusal } from '../Refusal'
import type { World } from '../World'
import { scriptFor } from './scripts'
import { type Answers, type Plan, type Script, type StoredMessage, Turn } from './Turn'

interface Session {
  /** The oldest first. */
  messages: StoredMessage[]
  lastUse: number
  /** The latest answer. */
  turn?: Turn
  /** The latest plan. The user can have it carried out any number of times, until they reject it. */
  plan?: Plan | void
}

/** How much of the agent somebody has used, and what they allow it. */
interface Usage {
  tokens: number
  /** Tools that they always allow or deny. */
  leaves: Map<string, boolean>
}

const LONGEST_QUESTION = 20_000
const TOKENS_PER_CHARACTER = 20
const TOKENS_PER_FEN = 400

/** The agent with everybody's conversations, memory and quota. What it answers stands in `scripts.ts`. */
export class Agent {
  /** How long the agent's pauses are: with 0.1 it is ten times as fast, for tests. */
  pace = 1
  readonly sessions: Owned<Session>
  readonly memory: Owned<Omit<AgentMemoryFile, 'id'>>
  private readonly usages = new Map<string, Usage>()

  constructor(private readonly world: World) {
    this.sessions = new Owned(world)
    this.memory = new Owned(world)
    world.accounts.onRemove(({ id }) => this.usages.delete(id))
  }

  newSession(userId: string) {
    return this.sessions.add(userId, { messages: [], lastUse: this.world.clock.now() })
  }

  /** The latest first. */
  sessionsOf(userId: string) {
    return this.sessions.of(userId).toSorted((a, b) => b.lastUse - a.lastUse)
  }

  chat(userId: string, sessionId: string | undefined, asked: string): Turn {
    if (asked.length > LONGEST_QUESTION) throw new Refusal(`内容太长，最多 ${LONGEST_QUESTION} 字`)
    const { id, messages } = sessionId ? this.sessions.get(userId, sessionId) : this.newSession(userId)
    messages.push({
      uuid: this.world.newId(),
      role: 'user',
      type: 'user',
      content: asked,
      contentBlocks: [],
    })
    const known = this.memory.of(userId).filter(({ enabled }) => enabled === 1)
    return this.begin(userId, id, scriptFor(asked, known))
  }

  approvePlan(userId: string, sessionId: string): Turn {
    const { plan } = this.sessions.get(userId, sessionId)
    if (!plan) throw new Refusal('没有待执行的计划')
    return this.begin(userId, sessionId, plan.execute)
  }

  cancel(userId: string, sessionId: string) {
    this.sessions.get(userId, sessionId).turn?.end({ type: 'cancelled' })
  }

  /** Answers the agent's question whether it may use a tool. With `always` the answer counts for the future too. */
  decide(userId: string, requestId: string, isAllowed: boolean, isAlways: boolean) {
    const turn = this.turnAsking(userId, requestId)
    if (isAlways) this.usageOf(userId).leaves.set(turn.toolOf(requestId), isAllowed)
    turn.answer(requestId, isAllowed)
  }

  reply(userId: string, requestId: string, answers: Answers) {
    this.turnAsking(userId, requestId).answer(requestId, answers)
  }

  quotaOf(userId: string) {
    const { tokens } = this.usageOf(userId)
    return {
      monthlyTokenLimit: 2_000_000,
      monthlyCostLimitFen: 5000,
      usedTokensThisMonth: tokens,
      usedCostFenThisMonth: Math.round(tokens / TOKENS_PER_FEN),
      totalTokensUsed: tokens * 3,
      totalCostFenUsed: Math.round((tokens * 3) / TOKENS_PER_FEN),
      resetDay: 1,
      quotaEnabled: 1,
    }
  }

  usageOf(userId: string): Usage {
    const usage = this.usages.get(userId) ?? { tokens: 0, leaves: new Map() }
    this.usages.set(userId, usage)
    return usage
  }

  /** A conversation has one answer at a time: what the agent was still saying ends. */
  private begin(userId: string, sessionId: string, script: Script): Turn {
    const session = this.sessions.get(userId, sessionId)
    const usage = this.usageOf(userId)
    session.turn?.end({ type: 'cancelled' })
    const turn = new Turn(this.world, sessionId, usage.leaves)
    Object.assign(session, { turn, lastUse: this.world.clock.now() })
    session.messages.push(turn.message)
    void turn.run(script).then((made) => {
      session.plan = made ?? session.plan
      usage.tokens += turn.message.content.length * TOKENS_PER_CHARACTER
    })
    return turn
  }

  private turnAsking(userId: string, requestId: string): Turn {
    const turn = this.sessions.of(userId).find((session) => session.turn?.isAsking(requestId))?.turn
    if (!turn) throw new Refusal('该请求已失效')
    return turn
  }
}
