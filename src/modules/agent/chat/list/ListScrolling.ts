import type { AgentChatController } from '../AgentChatController'

/** Older messages are loaded when less than this is left above the screen. */
const LOAD_AHEAD_PX = 800

/** Keeps the list at its end, and loads older messages before the user reaches the first one. */
export class ListScrolling {
  private scroller: HTMLElement | null = null

  constructor(private readonly chat: AgentChatController) {}

  attach(scroller: HTMLElement): () => void {
    this.scroller = scroller
    const detach = this.chat.end.attach(scroller)
    const life = new AbortController()
    scroller.addEventListener('scroll', () => this.look(), { signal: life.signal, passive: true })
    return () => {
      life.abort()
      detach()
    }
  }

  /** Whether the list is longer than the screen. */
  get canScroll(): boolean {
    return this.scroller !== null && this.scroller.scrollHeight > this.scroller.clientHeight
  }

  /** Runs after every change of the list or of its size. */
  settle() {
    this.chat.end.settle()
    this.look()
  }

  private look() {
    const { isStreaming, history } = this.chat
    const isNearTop = this.scroller && this.scroller.scrollTop < LOAD_AHEAD_PX
    if (isNearTop && history.hasMore && !history.hasFailed && !isStreaming) void history.loadOlder()
  }
}
