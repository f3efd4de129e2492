import { type ReactNode, useEffect, useRef } from 'react'
import { swallowTap } from '@/platform/gestures/swallowTap'
import styles from './SwipeRow.module.css'

interface Props {
  children: ReactNode
  /** The view behind the row's end, which a swipe brings in. */
  action: ReactNode
  /** Runs after a full swipe, and the row springs back. Without it a swipe only shows the action. */
  onSwiped?: () => void
}

/** A row that the finger moves aside. The browser itself moves it, so it costs nothing until then. */
export function SwipeRow({ children, action, onSwiped }: Props) {
  const row = useRef<HTMLDivElement>(null)
  const watch = useRef<AbortController>(null)
  useEffect(() => () => watch.current?.abort(), [])
  const close = () => row.current?.scrollTo({ left: 0, behavior: 'smooth' })
  /** The next touch elsewhere closes it, and does no more on another of these rows. */
  const onScroll = () => {
    const isOpen = row.current!.scrollLeft > 0
    if (isOpen === Boolean(watch.current)) return
    watch.current?.abort()
    watch.current = isOpen ? new AbortController() : null
    if (!watch.current) return
    const { signal } = watch.current
    const onDown = ({ target }: Event) => {
      if (row.current?.contains(target as Node)) return
      close()
      if ((target as Element).closest(`.${styles.row}`)) swallowTap()
    }
    addEventListener('pointerdown', onDown, { capture: true, signal })
  }
  const onRest = () => {
    const { scrollLeft, clientWidth, scrollWidth } = row.current!
    if (scrollLeft + clientWidth < scrollWidth - 1 || !watch.current || watch.current.signal.aborted) return
    // Once, however often the browser says so before the row is back.
    watch.current.abort()
    close()
    onSwiped!()
  }
  return (
    <div
      ref={row}
      className={styles.row}
      data-scroll-x=""
      onScroll={onScroll}
      onScrollEnd={onSwiped && onRest}
      onClickCapture={(event) => {
        if (!watch.current) return
        // The first tap on an open row only closes it, unless it means the action.
        if (!(event.target as Element).closest(`.${styles.action}`)) event.stopPropagation()
        close()
      }}
    >
      <div className={styles.content}>{children}</div>
      <div className={styles.action}>{action}</div>
    </div>
  )
}
