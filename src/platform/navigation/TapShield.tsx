import { reaction } from 'mobx'
import { useEffect, useRef } from 'react'
import { floats } from './floats'
import { nav } from './Navigator'
import styles from './NavigatorView.module.css'

/** The second tap of a double tap has come by then. */
const DOUBLE_TAP_MS = 350
/** How far from the first it may land: whoever taps further away means something else. */
const DOUBLE_TAP_REACH_PX = 60

let shield: HTMLElement | null = null
let tappedAt = Number.NEGATIVE_INFINITY

/**
 * To call when something has been brought up or set free: if a tap did it, the second tap of a double tap doesn't reach
 * it. What stood there before that tap isn't concerned, nor is what appears later.
 */
export function holdOffSecondTap() {
  const rest = tappedAt + DOUBLE_TAP_MS - performance.now()
  // The browser lifts it by itself: no timer, and nothing is drawn anew.
  if (rest > 0) shield?.animate({ visibility: ['visible', 'visible'] }, rest)
}

/** Lies over all pages, dialogs and sheets, and takes taps only around the last one while a second is held off, or all as what covered them goes. */
export function TapShield() {
  const element = useRef<HTMLDivElement>(null)
  useEffect(() => {
    shield = element.current
    const onTap = ({ clientX, clientY }: MouseEvent) => {
      tappedAt = performance.now()
      const { left, top } = element.current!.getBoundingClientRect()
      element.current!.style.clipPath = `circle(${DOUBLE_TAP_REACH_PX}px at ${clientX - left}px ${clientY - top}px)`
    }
    addEventListener('click', onTap, { capture: true, passive: true })
    const stop = reaction(
      () => `${nav.top?.id} ${nav.top?.isBusy} ${floats.shown.length}`,
      () => holdOffSecondTap(),
    )
    // A call that is given up goes from under the finger that reaches for it.
    const stopCovers = reaction(
      () => nav.isCovered,
      (isCovered) => {
        if (isCovered) return
        element.current!.style.clipPath = 'none'
        element.current!.animate({ visibility: ['visible', 'visible'] }, DOUBLE_TAP_MS)
      },
    )
    return () => {
      removeEventListener('click', onTap, { capture: true })
      stop()
      stopCovers()
      shield = null
    }
  }, [])
  return <div ref={element} className={styles.shield} />
}
