import { observable, reaction } from 'mobx'
import { ListEnd } from '@/platform/screen/ListEnd'
import { softKeyboard } from '@/platform/screen/softKeyboard'

/** Holds a list at its end while it grows there, or where the user reads. */
export class EndFollower {
  /** The list shows its end, and stays there as it grows. Setting it leads there. */
  @observable accessor isAtEnd = true
  private end: ListEnd | null = null

  attach(scroller: HTMLElement): () => void {
    const end = new ListEnd(scroller)
    this.end = end
    const life = new AbortController()
    const options = { signal: life.signal, passive: true }
    const look = () => {
      this.isAtEnd = end.isReached() ?? this.isAtEnd
    }
    // This listener has to run before the virtual list's own: the rows that the list then draws would move it back to
    // the end.
    scroller.addEventListener('scroll', look, { ...options, capture: true })
    // A user who scrolls is reading: the keyboard closes.
    for (const event of ['touchmove', 'wheel'])
      scroller.addEventListener(event, () => (document.activeElement as HTMLElement | null)?.blur(), options)
    // The virtual list tells of a new size one frame late: what grows at the end would twitch.
    const observer = new MutationObserver(() => this.settle())
    observer.observe(scroller, { childList: true, characterData: true, subtree: true })
    reaction(
      () => softKeyboard.height,
      (height, former) => {
        if (height > former) this.isAtEnd = true
      },
      options,
    )
    reaction(
      () => this.isAtEnd,
      () => this.settle(),
      options,
    )
    return () => {
      observer.disconnect()
      life.abort()
    }
  }

  /** After every change of the list or of its size. */
  settle() {
    if (this.isAtEnd) this.end?.show()
  }
}
