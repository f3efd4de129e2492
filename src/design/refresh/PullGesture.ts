import { observable } from 'mobx'
import { watchPull } from '@/platform/gestures/watchPull'
import { px } from '@/platform/screen/px'

const TRIGGER = 70
const RESULT_MS = 1000

/** Pulls a list down beyond its top to refresh it. */
export class PullGesture {
  @observable accessor state: 'idle' | 'pulling' | 'armed' | 'running' | 'done' | 'failed' = 'idle'
  refresh?: () => Promise<unknown>
  private timer?: ReturnType<typeof setTimeout>

  attach(scroller: HTMLElement): () => void {
    const life = new AbortController()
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
        succeeded = (await this.refresh?.()) !== false
      } catch (error) {
        console.warn('Refreshing:', error)
      }
      if (life.signal.aborted) return
      if (this.state === 'running') settle(succeeded ? 'done' : 'failed')
      this.timer = setTimeout(() => settle('idle'), RESULT_MS)
    }

    const stopWatching = watchPull(scroller, {
      mayStart: () => this.state === 'idle',
      onMove: (down) => {
        const distance = resist(down)
        this.state = distance >= px(TRIGGER) ? 'armed' : 'pulling'
        moveTo(distance)
      },
      onEnd: (isMeant) => {
        if (isMeant && this.state === 'armed') void run()
        else settle('idle')
      },
    })
    const onScroll = () => {
      // Who scrolls on while the list refreshes needs the room below.
      if (scroller.scrollTop > 0 && this.state !== 'idle') moveTo(0)
    }
    scroller.addEventListener('scroll', onScroll, { signal: life.signal, passive: true })
    return () => {
      clearTimeout(this.timer)
      life.abort()
      stopWatching()
      settle('idle')
    }
  }
}

/** The further it is pulled, the heavier it gets. */
const resist = (distance: number) => {
  const limit = px(220)
  return (limit * distance) / (distance + limit * 1.4)
}
