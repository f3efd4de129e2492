import { reaction } from 'mobx'
import { useEffect, useRef } from 'react'
import { floats } from './floats'
import { nav } from './Navigator'
import styles from './NavigatorView.module.css'

/** The longest time between the two taps of a double tap. */
const DOUBLE_TAP_MS = 350
/** The greatest distance between the two taps of a double tap. */
const DOUBLE_TAP_REACH_PX = 60

let shield: HTMLElement | null = null
let tappedAt = Number.NEGATIVE_INFINITY
let tapped = { clientX: Number.NEGATIVE_INFINITY, clientY: 0 }

/**
 * To call when something has been brought up or set free: if a tap did it, the second tap of a double tap doesn't reach
 * it. What stood there before that tap isn't concerned, nor is what appears later.
 */
export const holdOffSecondTap = () => holdOff(tappedAt + DOUBLE_TAP_MS - performance.now())

/**
 * To call when something has come up after a while, where a tap would set it off that is meant for what was there before:
 * whoever has become impatient meanwhile taps once more where his finger was.
 */
export const holdOffHastyTap = () => holdOff(DOUBLE_TAP_MS)

/** Holds taps off for `ms`. It is an animation, so the browser ends it without a timer and nothing is drawn again. */
function holdOff(ms: number, more: PropertyIndexedKeyframes = {}) {
  if (ms > 0) shield?.animate({ visibility: ['visible', 'visible'], ...more }, ms)
}

/** Buttons that wait until the user has looked at them begin their wait anew. */
function lookAnew() {
  const waits = [...document.querySelectorAll('[data-needs-look]')].flatMap((button) =>
    button.getAnimations(),
  )
  for (const wait of waits) if (wait instanceof CSSAnimation) wait.currentTime = 0
}

/** Lies over all pages, dialogs and sheets, and takes taps only around the last one while a second is held off, or all as what covered them goes. */
export function TapShield() {
  const element = useRef<HTMLDivElement>(null)
  useEffect(() => {
    shield = element.current
    const onTap = ({ clientX, clientY }: MouseEvent) => {
      // Whoever taps on and on in one place taps at what was there before.
      const way = Math.hypot(clientX - tapped.clientX, clientY - tapped.clientY)
      if (way < DOUBLE_TAP_REACH_PX) lookAnew()
      tappedAt = performance.now()
      tapped = { clientX, clientY }
      const { left, top } = element.current!.getBoundingClientRect()
      element.current!.style.clipPath = `circle(${DOUBLE_TAP_REACH_PX}px at ${clientX - left}px ${clientY - top}px)`
    }
    addEventListener('click', onTap, { capture: true, passive: true })
    const stop = reaction(
      () => `${nav.top?.isBusy} ${floats.shown.length}`,
      () => holdOffSecondTap(),
    )
    const stopPages = reaction(
      () => `${nav.top?.id} ${nav.top?.content?.definition != null}`,
      () => holdOffHastyTap(),
    )
    // An incoming call may vanish just as the user taps it: the tap mustn't reach the page below.
    const stopCovers = reaction(
      () => nav.isCovered,
      (isCovered) => {
        if (isCovered) return
        holdOff(DOUBLE_TAP_MS, { clipPath: ['none', 'none'] })
      },
    )
    return () => {
      removeEventListener('click', onTap, { capture: true })
      stop()
      stopPages()
      stopCovers()
      shield = null
    }
  }, [])
  return <div ref={element} className={styles.shield} />
}
