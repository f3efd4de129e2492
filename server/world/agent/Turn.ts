import { EventEmitter, once } from 'node:events'
import { BrokenOff, type StreamEvent } from '../StreamEvent'
import type { World } from '../World'

interface StoredBlock {
  type: 'text' | 'thinking' | 'tool_use' | 'tool_result'
  text?: string
  thinking?: string
  id?: string
  name?: string
  input?: object
  content?: string
  isError?: boolean
}

export interface StoredMessage {
  uuid: string
  role: 'user' | 'assistant'
  type: 'user' | 'assistant' | 'tool_result'
  content: string
  contentBlocks: StoredBlock[]
  /** Why an answer has ended before it was whole. */
  stopReason?: string
}

interface Question {
  question: string
  header?: string
  multiSelect?: boolean
  options?: { label: string; description?: string }[]
}
export type Answers = Record<string, string | string[]>

/**
 * What an answer does, in its order. It fails when the answer is ended. It may lead to a plan that waits for consent.
 */
export type Script = (turn: Turn) => Promise<Plan | void>
export interface Plan {
  objective: string
  execute: Script
}

/**
 * One answer of the agent. It goes on whether anybody listens or not, and who comes back hears what hasn't been told:
 * by a stream, or by the history, which holds what has been said so far.
 */
export class Turn {
  /** The answer as the conversation's history stores it. */
  readonly message: StoredMessage
  isOver = false
  private readonly events: StreamEvent[] = []
  private told = 0
  private breaks = 0
  private readonly changes = new EventEmitter().setMaxListeners(0)
  /** What the user has been asked and hasn't answered. */
  private readonly open = new Map<string, { event: StreamEvent; answer: (value: unknown) => void }>()

  constructor(
    private readonly world: World,
    readonly sessionId: string,
    /** Tools that the user always allows or denies. */
    private readonly leaves: Map<string, boolean>,
  ) {
    this.message = {
      uuid: world.newId(),
      role: 'assistant',
      type: 'assistant',
      content: '',
      contentBlocks: [],
    }
  }

  async run(script: Script): Promise<Plan | void> {
    this.tell({ type: 'message_start' })
    try {
      const plan = await script(this)
      this.end({ type: 'result', sessionId: this.sessionId })
      return plan
    } catch (error) {
      if (!this.isOver) throw error
    }
  }

  /** Ends the answer with a last event. Does nothing if the answer has ended already. */
  end(event: StreamEvent) {
    if (this.isOver) return
    this.isOver = true
    this.open.clear()
    if (event.type === 'cancelled') this.message.stopReason = event.type
    this.tell(event)
  }

  /** What comes after the event with the number `after`, or what nobody has been told yet. */
  async *follow(signal: AbortSignal, after?: number): AsyncGenerator<StreamEvent> {
    if (after === undefined)
      for (const { event } of this.open.values()) if (this.events.indexOf(event) < this.told) yield event
    let at = after ?? this.told
    while (true) {
      if (this.breaks > 0) {
        this.breaks--
        throw new BrokenOff()
      }
      const event = this.events[at]
      if (event) {
        this.told = ++at
        yield { ...event, eventId: at }
      } else if (this.isOver) return
      else await once(this.changes, 'change', { signal })
    }
  }

  /** Somebody has read all that there is so far. */
  readByHistory() {
    this.told = this.events.length
  }

  // What scripts do

  tell(event: StreamEvent) {
    this.events.push(event)
    this.changes.emit('change')
  }

  async pause(ms: number) {
    await new Promise<void>((resolve) => this.world.clock.after(ms * this.world.agent.pace, resolve))
    if (this.isOver) throw new Error('The answer has ended')
  }

  async say(text: string) {
    const block: StoredBlock = { type: 'text', text: '' }
    this.message.contentBlocks.push(block)
    for (const delta of piecesOf(text)) {
      block.text += delta
      this.message.content += delta
      this.tell({ type: 'text_delta', delta })
      await this.pause(30)
    }
  }

  /** Says a whole text at once, as a model does that thinks first. */
  sayAtOnce(text: string) {
    this.message.contentBlocks.push({ type: 'text', text })
    this.message.content += text
    this.tell({ type: 'text_delta', delta: text })
  }

  async think(text: string) {
    const block: StoredBlock = { type: 'thinking', thinking: '' }
    this.message.contentBlocks.push(block)
    this.tell({ type: 'thinking_start' })
    for (const delta of piecesOf(text)) {
      block.thinking += delta
      this.tell({ type: 'thinking_delta', delta })
      await this.pause(20)
    }
  }

  async use(name: string, input: object, result: string, { isError = false, ms = 1200 } = {}) {
    const id = this.world.newId()
    this.message.contentBlocks.push({ type: 'tool_use', id, name, input })
    this.tell({ type: 'tool_use', toolUseId: id, toolName: name, toolInput: JSON.stringify(input) })
    await this.pause(ms)
    this.message.contentBlocks.push({ type: 'tool_result', id, content: result, isError })
    this.tell({ type: 'tool_result', toolUseId: id, toolResult: result, toolIsError: isError })
  }

  /** Whether the user lets it use this tool. */
  async mayUse(toolName: string, input: object): Promise<boolean> {
    const known = this.leaves.get(toolName)
    if (known !== undefined) return known
    const requestId = this.world.newId()
    const toolInput = JSON.stringify(input, null, 2)
    return (await this.ask(requestId, {
      type: 'permission_request',
      requestId,
      toolName,
      toolInput,
    })) as boolean
  }

  async askUser(questions: Question[]): Promise<Answers> {
    const askRequestId = this.world.newId()
    return (await this.ask(askRequestId, { type: 'ask_user', askRequestId, questions })) as Answers
  }

  /** Breaks the connection, and the next ones too if `times` is larger than 1. */
  breakOff(times = 1) {
    this.breaks = times
    this.changes.emit('change')
  }

  /** Whether this question is still waiting for the user's answer. */
  isAsking(requestId: string): boolean {
    return this.open.has(requestId)
  }

  answer(requestId: string, value: unknown) {
    const request = this.open.get(requestId)
    this.open.delete(requestId)
    request?.answer(value)
  }

  /** The tool that waits for leave under this id. */
  toolOf(requestId: string): string {
    return String(this.open.get(requestId)?.event.toolName)
  }

  private ask(requestId: string, event: StreamEvent): Promise<unknown> {
    return new Promise((resolve) => {
      this.open.set(requestId, { event, answer: resolve })
      this.tell(event)
    })
  }
}

/** Splits a text into pieces of a few characters, as a model sends them. */
const piecesOf = (text: string) => text.match(/[\s\S]{1,4}/gu) ?? []
