import { computed, observable, observableRef, observableShallow, reaction, when } from 'mobx'
import * as z from 'zod/mini'
import { Apis } from '@/api/Apis'
import type { CallOptions } from '@/api/Http'
import { isRefusal } from '@/api/isRefusal'
import type { AgentSseEvent } from '@/api/records/agent/AgentSseEvent'
import { EndFollower } from '@/design/refresh/EndFollower'
import { retries } from '@/design/refresh/retries'
import { nav, OpenPage } from '@/platform/navigation'
import { find } from '@/platform/registry'
import { AgentHistory } from './AgentHistory'
import { AgentTurn, type Ask } from './AgentTurn'
import { AgentAskUserSheet } from './ask/AgentAskUserSheet'
import { AskForm } from './ask/AskForm'
import { ChatBubble } from './ChatBubble'
import { AgentAttachments } from './input/AgentAttachments'
import { PermissionRequests } from './permission/PermissionRequests'
import { PlanBubble } from './plan/PlanBubble'

export interface AgentChatArgs {
  /** The conversation to continue. Without it a new one begins. */
  sessionId?: string
  title?: string
  /** The skill that the messages are for. */
  skillName?: string
  skillDisplayName?: string
}

const Kept = z.object({ sessionId: z.string(), text: z.string() })

/** One conversation with the agent. What happens during an answer is in its `AgentTurn`. */
export class AgentChatController {
  /** The conversation's id; empty until the server has given one. */
  @observable accessor sessionId: string
  @observable accessor title: string
  /** The conversation, the oldest message first. */
  @observableShallow accessor messages: (ChatBubble | PlanBubble)[] = []
  /** The latest answer. */
  @observableRef accessor turn: AgentTurn | null = null
  readonly end = new EndFollower()
  /** The text in the input field. */
  @observable accessor text = ''
  readonly permissions = new PermissionRequests()
  private readonly page = find(OpenPage)
  readonly attachments = new AgentAttachments(this.page.signal)
  readonly history = new AgentHistory(this, this.page.signal)
  private skillName?: string
  /** The ids of the agent's questions that the user has been shown. */
  private readonly asked = new Set<string>()
  /**
   * The next message is sent when this has ended: creating the conversation, choosing its skill, or ending the answer
   * before it.
   */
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
    // When the page closes, its answer ends quietly. What was said is on the server and shows when the user comes back.
    signal.addEventListener('abort', () => this.endTurn({ quiet: true }))
  }

  get isStreaming(): boolean {
    return this.turn?.isRunning ?? false
  }

  /** The present answer, unless it has ended. A form with the agent's questions closes when its answer ends. */
  private get openTurn(): AgentTurn | null {
    return this.turn?.state === 'over' ? null : this.turn
  }

  /** The newest plan. The agent knows only this one. */
  @computed get plan(): PlanBubble | undefined {
    return this.messages.findLast((message) => message instanceof PlanBubble)
  }

  /** Sends the text as a message. While the agent answers it does nothing. */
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

  /** Ends the answer. The screen shows that at once, without waiting for the server. */
  stop(options?: CallOptions) {
    this.turn?.stop()
    if (this.sessionId) this.holdNext(Apis.agentCancel(this.sessionId, options))
  }

  /**
   * Loads the earlier messages, and the answer that may still be running. A message that is sent meanwhile waits:
   * otherwise the server's list of earlier messages would contain it too.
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

  // Called by `AgentTurn`.

  /** Keeps the conversation's id, which the first answer brings. */
  learnSession(id: string | null) {
    this.sessionId ||= id ?? ''
  }

  show(bubble: ChatBubble) {
    if (!this.messages.includes(bubble)) this.messages.push(bubble)
  }

  /** Puts the question of an answer back into the field, unless the user is already writing the next one there. */
  takeBack(answer: ChatBubble): boolean {
    const at = this.messages.indexOf(answer) - 1
    const question = this.messages[at]
    if (this.text || !(question instanceof ChatBubble) || question.speaker !== 'user') return false
    this.messages.splice(at, 2)
    this.text = question.content
    this.attachments.pending = question.attachments
    return true
  }

  /** Adds a plan to the conversation. It replaces the answer that brought it, if that one is otherwise empty. */
  offerPlan(plan: PlanBubble, answer: ChatBubble) {
    if (answer.isEmpty) this.messages = this.messages.filter((message) => message !== answer)
    this.messages.push(plan)
  }

  /**
   * Shows the agent's questions and sends the answers. If the answers don't arrive, the agent goes on waiting: the form
   * opens again, with what the user chose, to be sent once more.
   */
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
    const form = new AskForm(questions)
    for (;;) {
      // The form waits until this page is on top, so that it never covers another page.
      await when(() => nav.top === this.page || this.openTurn !== openTurn)
      if (!(await AgentAskUserSheet.show(form, life.signal))) return
      try {
        return await Apis.agentReply(askRequestId, form.answers)
      } catch (error) {
        if (isRefusal(error)) return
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

  /** Creates the conversation on the server. If that fails, the first message creates it. */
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
