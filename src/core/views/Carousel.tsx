import { type PointerEvent, type ReactNode, useEffect, useRef, useState } from 'react'
import { swallowTap } from '@/platform/gestures/swallowTap'
import styles from './Carousel.module.css'

interface Props {
  count: number
  /** Draws a page; only the one in view and its neighbours are drawn. */
  children: (index: number) => ReactNode
  onChange?: (index: number) => void
  /** How long a page stands before the next one comes by itself. */
  stayMs?: number
  className?: string
}

const SLACK_PX = 8

/** Pages in an endless row that moves on by itself and with the finger, each as large as the view. */
export function Carousel({ count, children, onChange, stayMs = 3000, className }: Props) {
  /** Counts on and on, in both directions: the pages repeat. */
  const [place, setPlace] = useState(0)
  const row = useRef<HTMLDivElement>(null)
  const drag = useRef<{ id: number; x: number; y: number; from: number; isMoving: boolean }>(null)
  const isSingle = count < 2

  const shift = (by: number) => {
    setPlace(place + by)
    onChange?.(wrap(place + by, count))
  }

  // It stands still while nobody sees it: no page ahead of time, no work behind another page.
  useEffect(() => {
    if (isSingle) return
    let timer: ReturnType<typeof setTimeout>
    const observer = new IntersectionObserver((entries) => {
      clearTimeout(timer)
      if (entries.at(-1)!.isIntersecting) timer = setTimeout(next, stayMs)
    })
    const next = () => {
      if (drag.current) timer = setTimeout(next, stayMs)
      else shift(1)
    }
    observer.observe(row.current!.parentElement!)
    return () => {
      observer.disconnect()
      clearTimeout(timer)
    }
  })

  const follow = (event: PointerEvent) => {
    const start = drag.current
    if (event.pointerId !== start?.id) return
    const across = event.clientX - start.x
    if (!start.isMoving) {
      if (Math.abs(across) < SLACK_PX) return
      start.isMoving = true
      row.current!.setPointerCapture(event.pointerId)
    }
    row.current!.style.transition = 'none'
    row.current!.style.translate = `calc(${-place * 100}% + ${across}px)`
  }
  const release = (event: PointerEvent) => {
    const start = drag.current
    if (event.pointerId !== start?.id) return
    drag.current = null
    if (!start.isMoving) return
    swallowTap()
    row.current!.style.transition = ''
    row.current!.style.translate = `${-place * 100}%`
    const across = event.clientX - start.x
    const speed = Math.abs(across) / (event.timeStamp - start.from)
    if (event.type === 'pointerup' && (speed > 0.3 || Math.abs(across) > row.current!.clientWidth / 2))
      shift(across < 0 ? 1 : -1)
  }

  const places = isSingle ? [place] : [place - 1, place, place + 1]
  return (
    <div className={className ? `${styles.view} ${className}` : styles.view}>
      <div
        ref={row}
        className={styles.row}
        style={{ translate: `${-place * 100}%` }}
        onPointerDown={({ isPrimary, pointerId, clientX, clientY, timeStamp }) => {
          if (isPrimary && !isSingle)
            drag.current = { id: pointerId, x: clientX, y: clientY, from: timeStamp, isMoving: false }
        }}
        onPointerMove={follow}
        onPointerUp={release}
        onPointerCancel={release}
      >
        {count > 0 &&
          places.map((at) => (
            <div key={at} className={styles.page} style={{ left: `${at * 100}%` }} inert={at !== place}>
              {children(wrap(at, count))}
            </div>
          ))}
      </div>
    </div>
  )
}

const wrap = (place: number, count: number) => ((place % count) + count) % count
