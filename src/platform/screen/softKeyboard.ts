import { observable } from 'mobx'

/** A change of the height by less than this comes from the browser's own bars. */
export const LEAST_HEIGHT_PX = 120

/** The height above the keyboard, whether or not the page is enlarged. */
export const seenHeight = () => {
  const { visualViewport: seen, innerHeight } = globalThis
  return seen ? Math.round(seen.height * seen.scale) : innerHeight
}

/** The phone's keyboard on the screen, known by the room that it takes. */
class SoftKeyboard {
  /** In real pixels; 0 while there is none. */
  @observable accessor height = 0
  /** The keyboard's height when it was last shown; 0 on a device without one. */
  lastHeight = 0
  private screen = size()

  constructor() {
    for (const view of [globalThis, globalThis.visualViewport])
      view?.addEventListener?.('resize', () => this.look())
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

const size = () => ({ width: globalThis.innerWidth, height: seenHeight() })

export const softKeyboard = new SoftKeyboard()
