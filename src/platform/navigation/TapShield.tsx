import { reaction } from 'mobx'
import { useEffect, useRef } from 'react'
import { floats } from './floats'
import { nav } from './Navigator'
import styles from './NavigatorView.module.css'

/** The longest time between the two taps of a double tap. */
const DOUBLE_TAP_MS = 350
/** The greatest distance between the two taps of a double tap. */
const DOUBLE_TAP_REACH_PX = 60
/** Taps that follow one another sooner belong together. Buttons that need a look wait as long. */
const LOOK_MS = 600

let shield: HTMLElement | null = null
let tappedAt = Number.NEGATIVE_INFINITY

/**
 * Call it when something new can be tapped: if a tap has just brought it up, the second tap of a double tap doesn't
 * reach it.
 */
export const holdOffSecondTap = () => holdOff(tappedAt + DOUBLE_TAP_MS - performance.now())

/**
 * Call it when something has come up after a wait: the user may have become impatient, and tap once more in the same
 * place at that moment.
 */
export const holdOffHastyTap = () => holdOff(DOUBLE_TAP_MS)

/** Holds taps off for `ms`. It is an animation, so the browser ends it without a timer and nothing is drawn again. */
function holdOff(ms: number, more: PropertyIndexedKeyframes = {}) {
  if (ms > 0) shield?.animate({ visibility: ['visible', 'visible'], ...more }, ms)
}

/**
 * Finds taps that belong to a series in one place, but hit a button that came up during that series and costs money or
 * opens the microphone. Only the moments of the taps count: a busy phone hears of several at once, when the button's
 * own wait is over.
 */
function watchHaste(signal: AbortSignal) {
  const shownAt = new WeakMap<EventTarget, number>()
  const onWait = ({ target, timeStamp }: AnimationEvent) => {
    if (target instanceof Element && target.matches('[data-needs-look]')) shownAt.set(target, timeStamp)
  }
  addEventListener('animationstart', onWait, { signal })
  let last = { clientX: 0, clientY: 0, timeStamp: Number.NEGATIVE_INFINITY, button: null as Element | null }
  let since = 0
  return ({ clientX, clientY, timeStamp, target }: MouseEvent): boolean => {
    const way = Math.hypot(clientX - last.clientX, clientY - last.clientY)
    if (way > DOUBLE_TAP_REACH_PX || timeStamp - last.timeStamp > LOOK_MS) since = timeStamp
    const button = target instanceof Element ? target.closest('[data-needs-look], button') : null
    // A button that the last tap has changed is the one that was there before.
    const isHasty = button !== null && button !== last.button && (shownAt.get(button) ?? 0) > since
    last = { clientX, clientY, timeStamp, button: isHasty ? null : button }
    return isHasty
  }
}

/**
 * Lies over all pages, dialogs and sheets. While it holds taps off, it takes those around the last tap; after something
 * that covered the whole screen has gone, it takes all.
 */
export function TapShield() {
  const element = useRef<HTMLDivElement>(null)
  useEffect(() => {
    shield = element.current
    const life = new AbortController()
    const isHasty = watchHaste(life.signal)
    const onTap = (event: MouseEvent) => {
      if (isHasty(event)) event.stopPropagation()
      const { clientX, clientY } = event
      tappedAt = performance.now()
      const { left, top } = element.current!.getBoundingClientRect()
      element.current!.style.clipPath = `circle(${DOUBLE_TAP_REACH_PX}px at ${clientX - left}px ${clientY - top}px)`
    }
    addEventListener('click', onTap, { capture: true, passive: true, signal: life.signal })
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
      life.abort()
      stop()
      stopPages()
      stopCovers()
      shield = null
    }
  }, [])
  return <div ref={element} className={styles.shield} />
}
