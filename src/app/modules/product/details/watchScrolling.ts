import { px } from '@/platform/screen/px'
import { trackScrolled } from '@/x_app_design/page/trackScrolled'

const FADE_PX = 100
const SLACK_PX = 8

/**
 * What follows the finger on a product's page, past React: the bar turns white over the first 100 px, and pulling
 * the page down beyond its top enlarges the pictures. The style sheet reads `--scrolled` (0 to 1) and `--pulled`.
 */
export function watchScrolling(scroller: HTMLElement): () => void {
  const life = new AbortController()
  const options = { signal: life.signal, passive: true }
  let start: { id: number; x: number; y: number } | null = null

  const stopTracking = trackScrolled(scroller, FADE_PX)
  const follow = () => {
    // At the top the browser leaves downward drags to us.
    scroller.style.touchAction = scroller.scrollTop > 0 ? '' : 'pan-x pan-down'
  }
  const pull = (distance: number) => scroller.style.setProperty('--pulled', String(distance / px(1)))
  const release = ({ pointerId }: PointerEvent) => {
    if (pointerId !== start?.id) return
    start = null
    delete scroller.dataset.pulling
    pull(0)
  }

  follow()
  scroller.addEventListener('scroll', follow, options)
  scroller.addEventListener(
    'pointerdown',
    ({ isPrimary, pointerType, pointerId: id, clientX: x, clientY: y }) => {
      if (isPrimary && pointerType !== 'mouse' && scroller.scrollTop <= 0) start = { id, x, y }
    },
    options,
  )
  scroller.addEventListener(
    'pointermove',
    ({ pointerId, clientX, clientY }) => {
      if (pointerId !== start?.id) return
      const down = clientY - start.y
      if (scroller.dataset.pulling === undefined) {
        const across = Math.abs(clientX - start.x)
        if (Math.max(Math.abs(down), across) < SLACK_PX) return
        if (down <= across) start = null
        else scroller.dataset.pulling = ''
      }
      if (start) pull(Math.max(0, down - SLACK_PX) * 0.4)
    },
    options,
  )
  scroller.addEventListener('pointerup', release, options)
  scroller.addEventListener('pointercancel', release, options)
  return () => {
    life.abort()
    stopTracking()
  }
}
