import { observable } from 'mobx'
import { Apis } from '@/api/Apis'
import type { AgentChatController } from './AgentChatController'
import { ChatBubble } from './ChatBubble'

const PAGE_SIZE = 20

/** What has been said in this conversation before, page by page from the newest on. */
export class AgentHistory {
  @observable accessor isLoading = false
  @observable accessor hasFailed = false
  private page = 0
  private total = 0

  constructor(
    private readonly chat: AgentChatController,
    private readonly signal: AbortSignal,
  ) {}

  /** Older ones than those that have come. */
  get hasMore(): boolean {
    return this.page > 0 && this.page * PAGE_SIZE < this.total
  }

  /** Shows of one of the newest what the server keeps of it. */
  async reread(bubble: ChatBubble) {
    const options = { signal: this.signal, quiet: true }
    const newest = await Apis.agentMessages(this.chat.sessionId, { page: 1, size: PAGE_SIZE }, options).catch(
      () => null,
    )
    const kept = newest?.items.find(({ uuid }) => uuid === bubble.uuid)
    if (kept?.content) bubble.read(kept)
  }

  /** Puts the next older page in front of what is there. Answers whether it came. */
  async loadOlder(): Promise<boolean> {
    const { sessionId } = this.chat
    if (!sessionId || this.isLoading || (this.page > 0 && !this.hasMore)) return false
    this.isLoading = true
    this.hasFailed = false
    try {
      const query = { page: this.page + 1, size: PAGE_SIZE }
      // The list itself says that it failed.
      const options = { signal: this.signal, quiet: true }
      const { items, total } = await Apis.agentMessages(sessionId, query, options)
      this.page++
      this.total = total
      // What has been said since the last page moves the pages on: some messages come again.
      const known = new Set(this.chat.messages.map(({ uuid }) => uuid))
      const older = items.filter(({ type, uuid }) => type !== 'tool_result' && !known.has(uuid)).toReversed()
      this.chat.messages.unshift(...older.map((message) => ChatBubble.of(message)))
      return true
    } catch {
      this.hasFailed = !this.signal.aborted
      return false
    } finally {
      this.isLoading = false
    }
  }
}
