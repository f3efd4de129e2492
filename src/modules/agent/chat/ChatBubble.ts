import { computed, observable, observableShallow } from 'mobx'
import type { AgentContentBlock, AgentMessage } from '@/api/records/agent/AgentMessage'
import type { TextEnd } from '@/design/markdown/GrowingMarkdown'
import { uuid } from '@/platform/device/uuid'

export interface ChatAttachment {
  type: 'image' | 'file' | 'voice'
  /** The file's address in the object storage. */
  url: string
  /** The file's address on this device, which shows sooner. */
  localPath?: string
  fileName?: string
  /** The length of a voice message, in seconds. */
  duration?: number
}

/** A tool that the agent has used. */
export class ToolCall {
  /** What the tool has answered; null until then. */
  @observable accessor result: string | null = null
  @observable accessor isError = false
  @observable accessor isExpanded = false

  constructor(
    readonly id: string,
    readonly name: string,
    readonly input: string | null,
  ) {}

  finish(result: string | null, isError: boolean | null) {
    this.result = result
    this.isError = isError ?? false
  }
}

interface Fields {
  /** The id of the message on the server. */
  uuid?: string
  attachments?: ChatAttachment[]
  isStreaming?: boolean
}

/** A message of the user's or of the agent's. */
export class ChatBubble {
  readonly uuid: string
  readonly attachments: ChatAttachment[]
  @observable accessor content: string
  /** True while more text may arrive. */
  @observable accessor isStreaming: boolean
  /** Somebody has stopped the answer, or its connection broke off: its text may end in the middle. */
  @observable accessor isCutOff = false
  /** A text that shows while the message has no content. */
  @observable accessor notice = ''
  @observable accessor thinking = ''
  @observable accessor isThinkingExpanded = false
  @observableShallow accessor toolCalls: ToolCall[] = []

  constructor(
    readonly speaker: 'user' | 'agent',
    content = '',
    { uuid: id = uuid(), attachments = [], isStreaming = false }: Fields = {},
  ) {
    this.uuid = id
    this.content = content
    this.attachments = attachments
    this.isStreaming = isStreaming
  }

  static of(message: AgentMessage): ChatBubble {
    const { uuid: id, role, isStreaming } = message
    const bubble = new ChatBubble(role === 'user' ? 'user' : 'agent', '', {
      uuid: id || undefined,
      isStreaming,
    })
    bubble.read(message)
    return bubble
  }

  /** Takes over the message as the server has kept it. */
  read({ content, contentBlocks, stopReason }: AgentMessage) {
    this.isCutOff = stopReason === 'cancelled'
    const texts = (type: 'text' | 'thinking') =>
      contentBlocks.filter((block) => block.type === type && block[type]).map((block) => block[type])
    this.content = content || texts('text').join('\n')
    this.thinking = texts('thinking').join('\n\n')
    this.toolCalls = contentBlocks
      .filter(({ type }) => type === 'tool_use')
      .map((use) => toolCallOf(use, contentBlocks))
  }

  /** Empties the message, because the agent says it again from the start. */
  clear() {
    this.content = ''
    this.thinking = ''
    this.toolCalls = []
  }

  @computed get hasContent(): boolean {
    return this.content !== ''
  }

  get end(): TextEnd {
    if (this.isStreaming) return 'growing'
    return this.isCutOff ? 'stopped' : 'whole'
  }

  /** Whether a line of the text is so long that the bubble has its full width, whatever text follows. */
  @computed get isWide(): boolean {
    return /[^\n]{45}/.test(this.content)
  }

  /** Whether nothing of the message has arrived yet. */
  get isEmpty(): boolean {
    return !this.hasContent && !this.thinking && !this.toolCalls.length
  }

  /** Whether the agent is neither writing nor waiting for a tool. */
  get isThinking(): boolean {
    return this.isStreaming && !this.hasContent && this.toolCalls.every(({ result }) => result !== null)
  }

  get isVoice(): boolean {
    return this.attachments.length === 1 && this.attachments[0]!.type === 'voice'
  }
}

function toolCallOf({ id, name, input }: AgentContentBlock, blocks: AgentContentBlock[]): ToolCall {
  const call = new ToolCall(id, name || UNNAMED_TOOL, input && JSON.stringify(input, null, 2))
  const answer = id && blocks.findLast((block) => block.type === 'tool_result' && block.id === id)
  if (answer) call.finish(answer.content, answer.isError)
  return call
}

export const UNNAMED_TOOL = '工具'
