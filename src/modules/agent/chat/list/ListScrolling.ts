import { reaction } from 'mobx'
import { softKeyboard } from '@/platform/screen/softKeyboard'
import type { AgentChatController } from '../AgentChatController'

/** Older messages are fetched when so much is left above the screen. */
const LOAD_AHEAD_PX = 800
/** Heights of rows are fractions of a pixel. */
const TOLERANCE_PX = 2

/** Holds the list at its end while it grows there, or where the user reads. */
export class ListScrolling {
  private scroller: HTMLElement | null = null
  /** Where it was left, by the user or by `settle`. */
  private before = { scrollTop: 0, scrollHeight: 0, clientHeight: 0 }

  constructor(private readonly chat: AgentChatController) {}

  attach(scroller: HTMLElement): () => void {
    this.scroller = scroller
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
    if (this.chat.isAtEnd) {
      this.scroller.scrollTop = this.scroller.scrollHeight
      this.before = measure(this.scroller)
    }
    this.look()
  }

  /** Fetches older messages in time. */
  private look() {
    const { isStreaming, history } = this.chat
    const isNearTop = this.scroller!.scrollTop < LOAD_AHEAD_PX
    if (isNearTop && history.hasMore && !history.hasFailed && !isStreaming) void history.loadOlder()
  }

  private onScroll() {
    const { chat, before } = this
    const now = measure(this.scroller!)
    const { scrollTop, scrollHeight, clientHeight } = now
    // Rows and keyboard that change their size move the list too: that doesn't count as leaving the end.
    const isSameSize = scrollHeight === before.scrollHeight && clientHeight === before.clientHeight
    if (scrollHeight - clientHeight - scrollTop <= TOLERANCE_PX) chat.isAtEnd = true
    else if (isSameSize && scrollTop < before.scrollTop) chat.isAtEnd = false
    this.before = now
    this.look()
  }
}

const measure = ({ scrollTop, scrollHeight, clientHeight }: HTMLElement) => ({
  scrollTop,
  scrollHeight,
  clientHeight,
})
