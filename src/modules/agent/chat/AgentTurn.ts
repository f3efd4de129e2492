import { observable, observableRef, when } from 'mobx'
import { Apis } from '@/api/Apis'
import { isRefusal } from '@/api/isRefusal'
import type { AgentSseEvent } from '@/api/records/agent/AgentSseEvent'
import { showSnackbar } from '@/design/overlay/showSnackbar'
import { connectivity } from '@/platform/connectivity/connectivity'
import { pause } from '@/platform/time/pause'
import type { AgentChatController } from './AgentChatController'
import { type ChatBubble, ToolCall, UNNAMED_TOOL } from './ChatBubble'
import { PlanBubble } from './plan/PlanBubble'

const MAX_RETRIES = 3
const RETRY_MS = 2000
const DISCONNECTED = '连接中断'

/** Asks the server for the events of an answer. */
export type Ask = (options: { signal: AbortSignal; lastEventId?: string }) => AsyncGenerator<AgentSseEvent>

/** The step of a plan that the agent is carrying out. */
interface CurrentStep {
  id: number
  description: string
  /** The number of steps; 0 if the server hasn't told it. */
  total: number
}

const NO_STEP: CurrentStep = { id: 0, description: '', total: 0 }

/** The events that show that the agent is at work. */
const SIGNS = [
  'text_delta',
  'thinking_delta',
  'tool_use',
  'tool_result',
  'permission_request',
  'ask_user',
  'plan_mode_entered',
  'plan_ready',
]

/**
 * - `waiting`: the answer may have continued while the page was closed. It shows only once that is certain.
 * - `lost`: the connection broke and couldn't be restored. The user may try again.
 */
type State = 'waiting' | 'running' | 'lost' | 'over'

/**
 * One answer of the agent, from the question to its end. It owns its bubble, its stream, its retries and the plan that
 * it carries out, and whatever ends the answer ends all of them.
 */
export class AgentTurn {
  @observable accessor state: State = 'waiting'
  @observable accessor isPlanning = false
  @observableRef accessor step = NO_STEP
  private life = new AbortController()
  private hasHeard = false
  private lastEventId?: string

  constructor(
    private readonly chat: AgentChatController,
    private readonly bubble: ChatBubble,
    private readonly ask: Ask | null,
    /** The plan that this answer carries out. */
    readonly plan?: PlanBubble,
  ) {
    if (ask || bubble.isStreaming) this.start()
    void this.run(ask ?? this.reconnect)
  }

  get isRunning(): boolean {
    return this.state === 'running'
  }

  /** Continues the answer after its connection was lost. */
  resume() {
    if (this.state !== 'lost') return
    this.start()
    this.life = new AbortController()
    void this.run((options) => this.goOn(options))
  }

  /** Ends the answer because the user wants it or has sent the next question. */
  stop() {
    this.end('stopped')
  }

  private async run(first: Ask) {
    const { signal } = this.life
    let ask = first
    for (let failures = 0; ; ask = this.reconnect) {
      try {
        await this.online(signal)
        for await (const event of ask({ signal, lastEventId: this.lastEventId })) {
          failures = 0
          // The event may have been on its way when the user ended the answer.
          if (!signal.aborted) this.hear(event)
          if (signal.aborted) return
        }
        // A retry without a single event means that the question never arrived: there is no answer to continue.
        return this.end(this.hasHeard || ask === first ? 'done' : 'lost')
      } catch (error) {
        if (signal.aborted) return
        if (this.state === 'waiting') return this.stop()
        console.warn('An answer broke off:', error)
        if (isRefusal(error)) return this.refuse(error.message)
        if (failures === MAX_RETRIES || !this.chat.sessionId) return this.end('lost')
        this.bubble.notice = `${DISCONNECTED}，正在重连(${++failures}/${MAX_RETRIES})...`
        await pause(failures * RETRY_MS)
      }
    }
  }

  /** Waits for a network, without which a retry is useless. */
  private async online(signal: AbortSignal) {
    if (connectivity.isOnline) return
    this.bubble.notice = DISCONNECTED
    await when(() => connectivity.isOnline, { signal })
    this.bubble.notice = ''
  }

  /**
   * Asks again if the question never reached the server, or if the conversation that it began has no known id yet.
   * Otherwise continues the answer.
   */
  private async *goOn(options: Parameters<Ask>[0]) {
    if (this.chat.sessionId) yield* this.reconnect(options)
    else {
      this.bubble.clear()
      this.hasHeard = false
    }
    if (!this.hasHeard && this.ask) yield* this.ask(options)
  }

  private readonly reconnect: Ask = (options) => Apis.agentReconnect(this.chat.sessionId, options)

  private start() {
    this.state = 'running'
    this.bubble.isStreaming = true
    this.plan?.start()
  }

  private hear(event: AgentSseEvent) {
    const { bubble, chat } = this
    if (this.state === 'waiting') {
      if (!SIGNS.includes(event.type)) return
      chat.show(bubble)
      this.start()
    }
    // The server has accepted the plan: the steps that an earlier run completed don't count any more.
    if (!this.hasHeard) this.plan?.reset()
    this.hasHeard = true
    this.lastEventId = event.id ?? this.lastEventId
    const delta = event.delta ?? ''
    switch (event.type) {
      case 'text_delta':
        bubble.content += delta
        break
      case 'plan_created':
        bubble.content += `\n📋 计划已生成: ${delta}`
        break
      case 'thinking_start':
        bubble.thinking = ''
        break
      case 'thinking_delta':
        bubble.thinking += delta
        break
      case 'tool_use':
        if (event.toolUseId)
          bubble.toolCalls.push(
            new ToolCall(event.toolUseId, event.toolName ?? UNNAMED_TOOL, event.toolInput),
          )
        break
      case 'tool_result':
        bubble.toolCalls
          .find(({ id }) => id === event.toolUseId)
          ?.finish(event.toolResult ?? '', event.toolIsError)
        break
      case 'permission_request':
        chat.permissions.ask(event)
        break
      case 'ask_user':
        void chat.askUser(event)
        break
      case 'plan_mode_entered':
        this.isPlanning = true
        bubble.notice = '正在分析任务，制定执行计划...'
        return
      case 'plan_ready':
        chat.learnSession(event.sessionId)
        chat.offerPlan(new PlanBubble(event.planContent), bubble)
        return this.end('planned')
      case 'step_start':
        this.follow(event, 'in_progress')
        break
      case 'step_end':
        this.plan?.mark(event.stepId, event.stepStatus?.toLowerCase() === 'failed' ? 'failed' : 'completed')
        break
      case 'step_progress':
        if (event.stepId !== null) this.follow(event, event.stepStatus?.toLowerCase() ?? '')
        break
      case 'error':
        return this.fail(event.error)
      case 'cancelled':
        return this.end('stopped')
      case 'result':
      case 'coordinator_done':
        chat.learnSession(event.sessionId)
        return this.end('done')
    }
    bubble.notice = ''
  }

  private follow({ stepId, stepDescription, totalSteps }: AgentSseEvent, status: string) {
    this.plan?.mark(stepId, status)
    const { step } = this
    const isCurrent = status === 'in_progress'
    this.step = {
      id: (isCurrent && stepId) || step.id,
      description: (isCurrent && stepDescription) || step.description,
      total: totalSteps ?? step.total,
    }
  }

  /** A question that the server doesn't take, since it is too long for example, goes back to the user. */
  private refuse(reason: string) {
    const isAsking = this.ask && !this.plan && !this.hasHeard
    if (!isAsking || !this.chat.takeBack(this.bubble)) return this.fail(reason)
    showSnackbar('提示', reason)
    this.end('failed')
  }

  private fail(reason: string | null) {
    this.bubble.content = `错误: ${reason ?? '未知错误'}`
    this.end('failed')
  }

  private end(how: 'done' | 'planned' | 'stopped' | 'failed' | 'lost') {
    const { bubble, plan, isRunning } = this
    this.state = how === 'lost' ? 'lost' : 'over'
    this.life.abort()
    if (!isRunning) return
    this.isPlanning = false
    this.step = NO_STEP
    bubble.isStreaming = false
    bubble.isCutOff = how === 'stopped' || how === 'lost'
    bubble.notice = how === 'lost' ? DISCONNECTED : ''
    if (how === 'stopped') bubble.content ||= '（已取消）'
    if (how === 'done' && !bubble.toolCalls.length) bubble.content ||= '（无响应）'
    plan?.end(how === 'done')
    // Part of the answer may have gone to another phone, between loading the history and opening this stream.
    if (how === 'done' && !this.ask) void this.chat.history.reread(bubble)
  }
}
