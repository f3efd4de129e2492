import { observable } from 'mobx'
import { Apis } from '@/api/Apis'
import type { AgentChatController } from './AgentChatController'
import { ChatBubble } from './ChatBubble'

const PAGE_SIZE = 20

/** The earlier messages of a conversation, loaded page by page, the newest page first. */
export class AgentHistory {
  @observable accessor isLoading = false
  @observable accessor hasFailed = false
  private page = 0
  private total = 0

  constructor(
    private readonly chat: AgentChatController,
    private readonly signal: AbortSignal,
  ) {}

  /** Whether the server has messages that are older than the loaded ones. */
  get hasMore(): boolean {
    return this.page > 0 && this.page * PAGE_SIZE < this.total
  }

  /** Replaces what a recent message shows with what the server has kept of it. */
  async reread(bubble: ChatBubble) {
    const options = { signal: this.signal, quiet: true }
    const newest = await Apis.agentMessages(this.chat.sessionId, { page: 1, size: PAGE_SIZE }, options).catch(
      () => null,
    )
    const kept = newest?.items.find(({ uuid }) => uuid === bubble.uuid)
    if (kept?.content) bubble.read(kept)
  }

  /** Puts the next older page before the messages that are there. Answers whether it came. */
  async loadOlder(): Promise<boolean> {
    const { sessionId } = this.chat
    // While a closed page leaves the screen, its list still asks for more. Each request would fail at once, and the list
    // would ask again without an end.
    if (this.signal.aborted) return false
    if (!sessionId || this.isLoading || (this.page > 0 && !this.hasMore)) return false
    this.isLoading = true
    this.hasFailed = false
    try {
      const query = { page: this.page + 1, size: PAGE_SIZE }
      // `quiet`, because the list itself shows that loading failed.
      const options = { signal: this.signal, quiet: true }
      const { items, total } = await Apis.agentMessages(sessionId, query, options)
      this.page++
      this.total = total
      // Messages sent since the last page was loaded have moved the page borders, so some messages come twice.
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
