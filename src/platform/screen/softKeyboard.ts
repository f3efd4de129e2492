import { observable } from 'mobx'

/** A change of the page's height by less than this comes from the browser's own bars. */
const LEAST_HEIGHT_PX = 120

/** The phone's keyboard on the screen, known by the room that it takes from the page. */
class SoftKeyboard {
  /** In real pixels; 0 while there is none. */
  @observable accessor height = 0
  /** The keyboard's height when it was last shown; 0 on a device without one. */
  lastHeight = 0
  private screen = size()

  constructor() {
    globalThis.addEventListener?.('resize', () => this.look())
  }

  private look() {
    const now = size()
    // The phone was turned round.
    if (now.width !== this.screen.width) this.screen = now
    this.screen.height = Math.max(this.screen.height, now.height)
    const taken = this.screen.height - now.height
    this.height = taken >= LEAST_HEIGHT_PX ? taken : 0
    this.lastHeight = this.height || this.lastHeight
  }
}

const size = () => ({ width: globalThis.innerWidth, height: globalThis.innerHeight })

export const softKeyboard = new SoftKeyboard()
