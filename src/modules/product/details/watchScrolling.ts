import { trackScrolled } from '@/design/page/trackScrolled'
import { watchPull } from '@/platform/gestures/watchPull'
import { px } from '@/platform/screen/px'

const FADE_PX = 100

/**
 * Updates the style of a product's page while the finger scrolls, without React, which would be too slow for it. The
 * bar turns white over the first 100 px, and pulling the page down beyond its top enlarges the pictures. The style
 * sheet reads `--scrolled` (0 to 1) and `--pulled`.
 */
export function watchScrolling(scroller: HTMLElement): () => void {
  const pull = (distance: number) => scroller.style.setProperty('--pulled', String(distance / px(1)))
  const stops = [
    trackScrolled(scroller, FADE_PX),
    watchPull(scroller, { onMove: (distance) => pull(distance * 0.4), onEnd: () => pull(0) }),
  ]
  return () => {
    for (const stop of stops) stop()
  }
}
