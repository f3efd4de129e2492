import { observable } from 'mobx'
import type { OpenPage } from './OpenPage'

const LOOK_EVERY_MS = 200

/**
 * An embedded page writes its steps into the browser's history, between ours. Each is covered with an entry of our
 * own: the phone's back key then still closes the page around the frame, and `back` can take the frame alone one step
 * back, over both entries.
 */
export class FrameSteps {
  /** How many steps the frame can go back. */
  @observable accessor count = 0
  /** The browser's history when it was last looked at, and our place in it. Nothing else tells of a frame's steps. */
  private length = 0
  private place = 0
  private isGoingBack = false
  /** The user has tapped once more while the frame was still going back. */
  private isAskedAgain = false

  constructor(private readonly page: OpenPage) {
    const { signal } = page
    this.look()
    const timer = setInterval(() => this.look(), LOOK_EVERY_MS)
    signal.addEventListener('abort', () => clearInterval(timer))
    addEventListener('popstate', () => this.onMoved(), { signal })
  }

  back() {
    if (!this.count) return
    if (this.isGoingBack) {
      this.isAskedAgain = true
      return
    }
    this.isGoingBack = true
    this.count--
    // Over our entry, then over the frame's own. Safari would leave the frame where it is if both went at once.
    history.back()
  }

  private look() {
    if (this.isGoingBack) return
    if (this.mark?.id !== this.page.id) {
      // What covers the page leads back to its first entry, and the frame to its first page.
      this.length = 0
      this.count = 0
    } else if (!this.length) {
      this.length = history.length
      this.place = this.length - 1
    } else if (this.length !== history.length) {
      // What lay over the page may have left entries behind, which the frame's new ones replace.
      this.count += Math.max(1, history.length - 1 - this.place)
      this.cover()
    }
  }

  private onMoved() {
    if (this.isGoingBack) {
      history.back()
      this.place -= 2
      setTimeout(() => this.arrive(), LOOK_EVERY_MS)
    } else if (this.count) {
      this.page.close()
    }
  }

  /** Nobody tells when the frame has gone back. */
  private arrive() {
    this.isGoingBack = false
    // Two quick steps of the frame get one entry of ours together.
    if (this.count && this.mark?.id === this.page.id && !this.mark.lost) this.cover()
    if (this.isAskedAgain) {
      this.isAskedAgain = false
      this.back()
    }
  }

  private cover() {
    const { mark } = this
    history.pushState(null, '')
    window.navigation.updateCurrentEntry({ state: { ...mark, lost: true } })
    this.length = history.length
    this.place = this.length - 1
  }

  private get mark() {
    return window.navigation.currentEntry!.getState() as { id: string; lost?: boolean } | undefined
  }
}
