import { computed, observable, observableRef, observableShallow, reaction, when } from 'mobx'
import * as z from 'zod/mini'
import { Apis } from '@/api/Apis'
import type { CallOptions } from '@/api/Http'
import { HttpFailure } from '@/api/HttpFailure'
import type { AgentSseEvent } from '@/api/records/agent/AgentSseEvent'
import { EndFollower } from '@/design/refresh/EndFollower'
import { retries } from '@/design/refresh/retries'
import { nav, OpenPage } from '@/platform/navigation'
import { find } from '@/platform/registry'
import { AgentHistory } from './AgentHistory'
import { AgentTurn, type Ask } from './AgentTurn'
import { showAskUserSheet } from './ask/AgentAskUserSheet'
import { AskForm } from './ask/AskForm'
import { ChatBubble } from './ChatBubble'
import { AgentAttachments } from './input/AgentAttachments'
import { PermissionRequests } from './permission/PermissionRequests'
import { PlanBubble } from './plan/PlanBubble'

export interface AgentChatArgs {
  /** The conversation to go on with; without it a new one begins. */
  sessionId?: string
  title?: string
  /** The skill that the messages are for. */
  skillName?: string
  skillDisplayName?: string
}

const Kept = z.object({ sessionId: z.string(), text: z.string() })

/** One conversation with the agent. What happens while it answers is the `turn`'s. */
export class AgentChatController {
  /** Empty until the server has named it. */
  @observable accessor sessionId: string
  @observable accessor title: string
  /** The oldest first. */
  @observableShallow accessor messages: (ChatBubble | PlanBubble)[] = []
  /** The latest answer. */
  @observableRef accessor turn: AgentTurn | null = null
  readonly end = new EndFollower()
  /** What is being written. */
  @observable accessor text = ''
  readonly permissions = new PermissionRequests()
  private readonly page = find(OpenPage)
  readonly attachments = new AgentAttachments(this.page.signal)
  readonly history = new AgentHistory(this, this.page.signal)
  private skillName?: string
  /** Questions of the agent's that have been shown. */
  private readonly asked = new Set<string>()
  /** What the next question has to wait for: its conversation, its skill, the end of the answer before it. */
  private ready: Promise<unknown> = Promise.resolve()

  constructor(private readonly args: AgentChatArgs = {}) {
    const { sessionId, title, skillName, skillDisplayName } = args
    this.sessionId = sessionId ?? ''
    this.title = skillDisplayName ?? skillName ?? title ?? 'AI澄岫'
  }

  onInit() {
    const { signal } = this.page
    this.page.keep(this, Kept)
    if (this.sessionId) this.comeBack()
    else this.holdNext(this.createSession())
    this.holdNext(this.chooseSkill())
    retries.follow(() => {
      if (this.history.hasFailed) this.comeBack()
      this.turn?.resume()
    }, signal)
    reaction(
      () => this.openTurn,
      () => this.permissions.end(),
      { signal },
    )
    // What has been said is there when one comes back.
    signal.addEventListener('abort', () => this.endTurn({ quiet: true }))
  }

  get isStreaming(): boolean {
    return this.turn?.isRunning ?? false
  }

  /** The answer that may still wait for its user: what it has asked him ends with it. */
  private get openTurn(): AgentTurn | null {
    return this.turn?.state === 'over' ? null : this.turn
  }

  /** The newest one: the agent knows no other. */
  @computed get plan(): PlanBubble | undefined {
    return this.messages.findLast((message) => message instanceof PlanBubble)
  }

  /** Nothing is sent while the agent speaks. */
  send() {
    const text = this.text.trim()
    if (this.isStreaming || !(text || this.attachments.pending.length)) return
    const attachments = this.attachments.take()
    const message = text || '[图片]'
    this.text = ''
    this.end.isAtEnd = true
    this.messages.push(new ChatBubble('user', message, { attachments }))
    this.begin(({ signal }) =>
      Apis.agentChat(
        {
          ...(this.sessionId && { sessionId: this.sessionId }),
          message,
          ...(this.skillName && { skillName: this.skillName }),
          ...(attachments.length && { attachments: attachments.map(({ url }) => url) }),
        },
        { signal },
      ),
    )
  }

  /** Ends the answer, here at once. */
  stop(options?: CallOptions) {
    this.turn?.stop()
    if (this.sessionId) this.holdNext(Apis.agentCancel(this.sessionId, options))
  }

  /**
   * Fetches what was said before, and what the agent may still be saying. A question that is asked meanwhile waits: else
   * the server would count it as said before, too.
   */
  comeBack() {
    this.holdNext(this.loadPast())
  }

  approvePlan() {
    const { sessionId, plan } = this
    if (!sessionId || !plan || plan.isExecuting) return
    this.begin((options) => Apis.agentPlanApprove({ sessionId }, options), plan)
  }

  async rejectPlan() {
    const { sessionId } = this
    if (!sessionId) return
    this.messages = this.messages.filter((message) => !(message instanceof PlanBubble))
    this.messages.push(new ChatBubble('agent', '已拒绝该计划，请重新描述需求。'))
    await Apis.agentPlanReject({ sessionId }).catch(() => {})
  }

  textOf(uuid: string): string {
    const message = this.messages.find((one) => one.uuid === uuid)
    return message instanceof ChatBubble ? message.content : ''
  }

  // For the turn

  learnSession(id: string | null) {
    this.sessionId ||= id ?? ''
  }

  show(bubble: ChatBubble) {
    if (!this.messages.includes(bubble)) this.messages.push(bubble)
  }

  /** It takes the place of an answer that has said nothing else. */
  offerPlan(plan: PlanBubble, answer: ChatBubble) {
    if (answer.isEmpty) this.messages = this.messages.filter((message) => message !== answer)
    this.messages.push(plan)
  }

  /** Answers that didn't arrive leave the agent waiting: the user finds them again and can send them once more. */
  async askUser({ askRequestId, questions }: AgentSseEvent) {
    if (!askRequestId || !questions || this.asked.has(askRequestId)) return
    this.asked.add(askRequestId)
    const { openTurn } = this
    const life = new AbortController()
    when(
      () => this.openTurn !== openTurn,
      () => life.abort(),
      { signal: this.page.signal },
    )
    // They never break in over another page.
    await when(() => nav.top === this.page || this.openTurn !== openTurn)
    const form = new AskForm(questions)
    while (await showAskUserSheet(form, life.signal)) {
      try {
        return await Apis.agentReply(askRequestId, form.answers)
      } catch (error) {
        if (error instanceof HttpFailure && error.kind === 'refused') return
      }
    }
  }

  private begin(ask: Ask, plan?: PlanBubble) {
    this.endTurn()
    const bubble = new ChatBubble('agent')
    this.messages.push(bubble)
    this.turn = new AgentTurn(this, bubble, (options) => this.askWhenReady(ask, options), plan)
  }

  private async *askWhenReady(ask: Ask, options: Parameters<Ask>[0]) {
    if (this.history.hasFailed) this.comeBack()
    await this.ready
    yield* ask(options)
  }

  private holdNext(work: Promise<unknown>) {
    this.ready = Promise.all([this.ready, work.catch(() => {})])
  }

  private async loadPast() {
    if (!(await this.history.loadOlder()) || this.turn) return
    const open = this.messages.find((message) => message instanceof ChatBubble && message.isStreaming)
    this.turn = new AgentTurn(this, (open as ChatBubble) ?? new ChatBubble('agent'), null)
  }

  /** Without one the first message begins it. */
  private async createSession() {
    const session = await Apis.agentSessionCreate().catch(() => null)
    this.learnSession(session?.sessionId ?? null)
  }

  private async chooseSkill() {
    const { skillName } = this.args
    if (!skillName) return
    const skills = await Apis.agentSkills({ quiet: true }).catch(() => [])
    const skill = skills.find(({ name }) => name === skillName)
    if (!skill) return
    this.skillName = skill.name
    this.title = skill.displayName
  }

  private endTurn(options?: CallOptions) {
    if (this.isStreaming) this.stop(options)
    else this.turn?.stop()
  }
}
