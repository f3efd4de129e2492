/*
 * Turns a downward drag at the top of a scroller into a refresh. `attach` adds passive listeners
 * that share `state` and `start`: a press notes where a pull may begin, moves decide whether it is
 * one and shift the scroller, and the release either runs `refresh` or lets the list go back. The
 * function that `attach` returns ends the listening and resets the scroller.
 */
import { observable } from 'mobx'
import { px } from '@/platform/screen/px'

const TRIGGER = 70
const RESULT_MS = 1000

/**
 * Pulls a list down beyond its top to refresh it. While the list stands at its top the browser leaves downward drags
 * to us (`touch-action`); every other touch scrolls natively, with no listener in its way.
 */
export class PullGesture {
  @observable accessor state: 'idle' | 'pulling' | 'armed' | 'running' | 'done' | 'failed' = 'idle'
  refresh?: () => Promise<unknown>
  private start: { id: number; x: number; y: number } | null = null
  private timer?: ReturnType<typeof setTimeout>

  attach(scroller: HTMLElement): () => void {
    const life = new AbortController()
    const listen = <K extends keyof HTMLElementEventMap>(
      type: K,
      listener: (event: HTMLElementEventMap[K]) => void,
    ) => scroller.addEventListener(type, listener, { signal: life.signal, passive: true })
    const isAtTop = () => scroller.scrollTop <= 0
    const moveTo = (distance: number) => {
      scroller.style.transform = distance ? `translateY(${distance}px)` : ''
    }
    const settle = (state: PullGesture['state']) => {
      this.state = state
      moveTo(state === 'idle' ? 0 : px(TRIGGER))
    }

    const run = async () => {
      settle('running')
      let succeeded = false
      try {
        // Only an answer of exactly `false` counts as failed, besides a throw. A `refresh` that
        // resolves to nothing, or none at all, ends as done.
        succeeded = (await this.refresh?.()) !== false
      } catch (error) {
        console.warn('Refreshing:', error)
      }
      // The clean-up has already cleared the timer and gone back to idle; going on here would
      // start a timer that nobody clears.
      if (life.signal.aborted) return
      if (this.state === 'running') settle(succeeded ? 'done' : 'failed')
      this.timer = setTimeout(() => settle('idle'), RESULT_MS)
    }

    scroller.dataset.atTop = String(isAtTop())
    listen('scroll', () => {
      const atTop = String(isAtTop())
      if (scroller.dataset.atTop !== atTop) scroller.dataset.atTop = atTop
      // Who scrolls on while the list refreshes needs the room below.
      if (atTop === 'false' && this.state !== 'idle') moveTo(0)
    })
    listen('pointerdown', (event) => {
      const mayPull = event.isPrimary && event.pointerType !== 'mouse' && isAtTop() && this.state === 'idle'
      this.start = mayPull ? { id: event.pointerId, x: event.clientX, y: event.clientY } : null
    })
    listen('pointermove', (event) => {
      if (event.pointerId !== this.start?.id) return
      const down = event.clientY - this.start.y
      if (this.state === 'idle') {
        const across = Math.abs(event.clientX - this.start.x)
        // Under 8 pixels the direction is still open. With 10 down and 3 across it becomes a pull;
        // with 6 down and 9 across the touch is given up until the next press.
        if (Math.max(Math.abs(down), across) < 8) return
        if (down <= across) {
          this.start = null
          return
        }
        scroller.dataset.pulling = ''
      }
      // The 8 pixels spent on deciding are taken off, so the list starts moving from 0 instead of
      // jumping.
      const distance = resist(Math.max(0, down - 8))
      // Judged anew on each move, so pushing the list back up before letting go disarms it.
      this.state = distance >= px(TRIGGER) ? 'armed' : 'pulling'
      moveTo(distance)
    })
    const release = (event: PointerEvent) => {
      if (event.pointerId !== this.start?.id) return
      this.start = null
      delete scroller.dataset.pulling
      if (event.type === 'pointerup' && this.state === 'armed') void run()
      else if (this.state !== 'idle') settle('idle')
    }
    listen('pointerup', release)
    listen('pointercancel', release)
    return () => {
      clearTimeout(this.timer)
      life.abort()
      settle('idle')
      delete scroller.dataset.atTop
    }
  }
}

/** The further it is pulled, the heavier it gets. */
const resist = (distance: number) => {
  // The result nears `limit` but never reaches it; a distance of 1.4 times the limit gives half of
  // it.
  const limit = px(220)
  return (limit * distance) / (distance + limit * 1.4)
}
