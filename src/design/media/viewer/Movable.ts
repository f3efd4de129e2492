const EASING = 'cubic-bezier(0.2, 0.7, 0.3, 1)'

/** An element that fingers move and enlarge. Only its transform changes, so nothing is laid out anew. */
export class Movable {
  x = 0
  y = 0
  scale = 1
  private glide: Animation | null = null

  constructor(readonly element: HTMLElement) {}

  get isMoving() {
    return this.glide !== null
  }

  set(x: number, y: number, scale = 1) {
    this.glide?.cancel()
    this.glide = null
    Object.assign(this, { x, y, scale })
    this.element.style.transform = transformOf(this)
  }

  /** Moves the element to a place. Resolves to false if a finger has caught it on the way. */
  async glideTo(x: number, y: number, scale: number, duration: number): Promise<boolean> {
    this.catch()
    const from = transformOf(this)
    this.set(x, y, scale)
    const glide = this.element.animate([{ transform: from }, { transform: transformOf(this) }], {
      duration,
      easing: EASING,
    })
    this.glide = glide
    await glide.finished.catch(() => {})
    if (this.glide !== glide) return false
    this.glide = null
    return true
  }

  /** Stops the element where it is now. */
  catch() {
    if (!this.glide) return
    const { e, f, a } = new DOMMatrix(getComputedStyle(this.element).transform)
    this.set(e, f, a)
  }
}

const transformOf = ({ x, y, scale }: Movable) => `translate(${x}px, ${y}px) scale(${scale})`
