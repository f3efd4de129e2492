import { type ReactNode, useDeferredValue, useLayoutEffect, useReducer, useRef, useState } from 'react'
import { flushSync } from 'react-dom'
import { betweenFrames } from '@/platform/time/betweenFrames'
import { idle } from '@/platform/time/idle'
import styles from './Pager.module.css'
import { type Pages, Track } from './Track'

interface Props extends Pages {
  /**
   * Runs when another page fills most of the view. The pages may still be moving, so that the new one can begin
   * early.
   */
  onChange: (index: number) => void
  children: (index: number) => ReactNode
  /** Pages lie one below the other. */
  upright?: boolean
  /** Only the owner turns the pages, no finger. */
  isFixed?: boolean
  /** A page that the owner chooses is there at once, also if it lies beside the one in view. */
  isStill?: boolean
}

const SLIDE: KeyframeAnimationOptions = { duration: 300, easing: 'ease' }

/**
 * Pages as large as the view, moved by the browser itself, one at a time. The owner may choose another `index` and
 * change the list at any time, also while a finger moves the pages.
 */
export function Pager({ onChange, children, upright, isFixed, isStill, ...pages }: Props) {
  const { keeps } = pages
  const [track] = useState(() => new Track(pages))
  const [, draw] = useReducer((times: number) => times + 1, 0)
  const view = useRef<HTMLDivElement>(null)
  const end = useRef<HTMLElement>(null)
  const rested = useRef(pages.index)
  const isHeld = useRef(false)
  track.adopt(pages)

  const latest = useRef(onChange)
  latest.current = onChange
  const tell = () => {
    if (!track.hasNews || !view.current) return
    track.hasNews = false
    latest.current(track.index)
  }

  /** Exact also on screens whose width is no whole number. */
  const pageLength = () => {
    const { offsetLeft, offsetTop } = end.current!
    const { clientWidth, clientHeight } = view.current!
    if (track.places > 1) return (upright ? offsetTop : offsetLeft) / (track.places - 1)
    return upright ? clientHeight : clientWidth
  }

  useLayoutEffect(() => {
    const step = track.takeStep()
    if (step) {
      view.current!.scrollTo({ [upright ? 'top' : 'left']: track.place * pageLength(), behavior: 'instant' })
      if (step.from && !isStill && !matchMedia('(prefers-reduced-motion: reduce)').matches)
        for (const page of view.current!.querySelectorAll(`:scope > .${styles.page} > *`))
          page.animate({ translate: [upright ? `0 ${step.from * 100}%` : `${step.from * 100}%`, '0'] }, SLIDE)
    }
    tell()
  })

  /** Where the view stands, counted in pages; nowhere while another page covers it, since it has no size then. */
  const place = () => {
    const { scrollLeft, scrollTop } = view.current!
    return (upright ? scrollTop : scrollLeft) / pageLength()
  }

  const follow = () => {
    // Pages that were let go come to rest by themselves. To ask on where they are would have each frame styled at once.
    if (isHeld.current || keeps || !track.hasTurned) followNow()
  }

  const followNow = () => {
    const { at } = track
    const now = place()
    if (!Number.isFinite(now)) return
    if (track.follow(now)) draw()
    if (track.at === at) return
    if (keeps) tell()
    else approach()
  }

  /** Another page has come into view, and the pages still move: what follows from it is done between frames. */
  const approach = () => {
    const step = () =>
      flushSync(() => {
        if (view.current && !isHeld.current && track.approach()) draw()
        tell()
      })
    for (let steps = 0; steps < 2; steps++) void betweenFrames().then(step)
  }

  const settle = () => {
    followNow()
    tell()
    // A mouse that drags rests after every step.
    if (!(Math.abs(place() - track.place) < 0.01)) return
    if (track.rest()) draw()
    if (!keeps || rested.current === track.index) return
    rested.current = track.index
    void idle().then(draw)
  }

  const placeAt = (place: number) => ({ [upright ? 'top' : 'left']: `${place * 100}%` })
  return (
    <div
      ref={view}
      className={styles.pager}
      data-scroll-x={upright ? undefined : ''}
      data-upright={upright ? '' : undefined}
      data-fixed={isFixed ? '' : undefined}
      onTouchStart={() => {
        isHeld.current = true
        if (track.hold()) draw()
      }}
      onTouchEnd={({ touches }) => {
        isHeld.current = touches.length > 0
        if (track.hasTurned && !keeps) approach()
      }}
      onTouchCancel={() => {
        isHeld.current = false
      }}
      onScroll={({ target }) => target === view.current && follow()}
      onScrollEnd={({ target }) => target === view.current && settle()}
    >
      {track.views.map(({ key, page }) => (
        <div
          key={key}
          className={styles.page}
          style={placeAt(page + track.lead)}
          role={keeps ? 'tabpanel' : undefined}
          // To make a page inert has all that is in it styled again: one that is kept waits until the other rests.
          inert={page !== track.live && !(keeps && page === rested.current)}
        >
          <Content isUrgent={keeps || page === track.at}>{children(track.indexOf(page))}</Content>
        </div>
      ))}
      {track.stops.map((page) => (
        <i key={`stop ${page}`} className={styles.stop} style={placeAt(page + track.lead)} />
      ))}
      <i ref={end} className={styles.end} style={placeAt(Math.max(0, track.places - 1))} />
    </div>
  )
}

/** What nobody sees yet is drawn between frames, and holds up no finger. */
function Content({ isUrgent = false, children }: { isUrgent?: boolean; children: ReactNode }) {
  const isDue = useDeferredValue(true, isUrgent)
  return <div className={styles.content}>{(isUrgent || isDue) && children}</div>
}
