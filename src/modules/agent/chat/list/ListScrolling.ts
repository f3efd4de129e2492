import { reaction } from 'mobx'
import { ListEnd } from '@/platform/screen/ListEnd'
import { softKeyboard } from '@/platform/screen/softKeyboard'
import type { AgentChatController } from '../AgentChatController'

/** Older messages are fetched when so much is left above the screen. */
const LOAD_AHEAD_PX = 800

/** Holds the list at its end while it grows there, or where the user reads. */
export class ListScrolling {
  private scroller: HTMLElement | null = null
  private end!: ListEnd

  constructor(private readonly chat: AgentChatController) {}

  attach(scroller: HTMLElement): () => void {
    this.scroller = scroller
    this.end = new ListEnd(scroller)
    const life = new AbortController()
    const options = { signal: life.signal, passive: true }
    scroller.addEventListener('scroll', () => this.onScroll(), options)
    // Whoever reads needs no keyboard.
    for (const event of ['touchmove', 'wheel'])
      scroller.addEventListener(event, () => (document.activeElement as HTMLElement | null)?.blur(), options)
    // The virtual list tells of a new size one frame late: what grows at the end would twitch.
    const observer = new MutationObserver(() => this.settle())
    observer.observe(scroller, { childList: true, characterData: true, subtree: true })
    reaction(
      () => softKeyboard.height,
      (height, former) => {
        if (height > former) this.chat.isAtEnd = true
      },
      options,
    )
    reaction(
      () => this.chat.isAtEnd,
      () => this.settle(),
      options,
    )
    return () => {
      observer.disconnect()
      life.abort()
    }
  }

  /** Whether there is more than fits on the screen. */
  get canScroll(): boolean {
    return this.scroller !== null && this.scroller.scrollHeight > this.scroller.clientHeight
  }

  /** After every change of the list or of its size. */
  settle() {
    if (!this.scroller) return
    if (this.chat.isAtEnd) this.end.show()
    this.look()
  }

  /** Fetches older messages in time. */
  private look() {
    const { isStreaming, history } = this.chat
    const isNearTop = this.scroller!.scrollTop < LOAD_AHEAD_PX
    if (isNearTop && history.hasMore && !history.hasFailed && !isStreaming) void history.loadOlder()
  }

  private onScroll() {
    const { chat } = this
    chat.isAtEnd = this.end.isReached() ?? chat.isAtEnd
    this.look()
  }
}
