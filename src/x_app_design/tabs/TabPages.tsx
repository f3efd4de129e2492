import { type ReactNode, useEffect, useLayoutEffect, useRef, useState } from 'react'
import styles from './TabPages.module.css'

interface Props {
  count: number
  index: number
  /** A swipe has brought another page. */
  onChange: (index: number) => void
  /** Draws a page; called for the first time when the page first comes into view, and kept from then on. */
  children: (index: number) => ReactNode
  className?: string
}

/** Pages side by side that a finger swipes between. Each fills the room and scrolls by itself. */
export function TabPages({ count, index, onChange, children, className }: Props) {
  const [seen, setSeen] = useState<readonly number[]>([])
  const row = useRef<HTMLDivElement>(null)
  /** Where a chosen tab takes the row: the pages on the way are not what the person wants. */
  const heading = useRef<number | null>(null)
  const target = useRef<number | null>(null)
  const drawn = seen.includes(index) ? seen : [...seen, index]
  if (drawn !== seen) setSeen(drawn)

  useLayoutEffect(() => {
    const element = row.current!
    const isNext = target.current !== null && Math.abs(target.current - index) === 1
    target.current = index
    if (Math.round(element.scrollLeft / element.clientWidth) === index) return
    heading.current = index
    element.scrollTo({ left: index * element.clientWidth, behavior: isNext ? 'smooth' : 'instant' })
  }, [index])

  // A page keeps its place when the screen gets another width.
  useEffect(() => {
    const element = row.current!
    const observer = new ResizeObserver(() => {
      if (heading.current === null) element.scrollTo({ left: target.current! * element.clientWidth })
    })
    observer.observe(element)
    return () => observer.disconnect()
  }, [])

  const follow = () => {
    const position = row.current!.scrollLeft / row.current!.clientWidth
    if (heading.current !== null) {
      if (Math.abs(position - heading.current) < 0.01) heading.current = null
      return
    }
    const inView = [Math.floor(position + 0.01), Math.ceil(position - 0.01)]
    const fresh = inView.filter((page) => !drawn.includes(page))
    if (fresh.length) setSeen([...drawn, ...fresh])
    const nearest = Math.round(position)
    if (nearest !== index) onChange(nearest)
  }

  return (
    <div
      ref={row}
      className={className ? `${styles.row} ${className}` : styles.row}
      onScroll={(event) => event.target === row.current && follow()}
      onPointerDown={() => {
        heading.current = null
      }}
    >
      {Array.from({ length: count }, (_, page) => (
        <div key={page} className={styles.page} role="tabpanel" inert={page !== index}>
          {drawn.includes(page) && children(page)}
        </div>
      ))}
    </div>
  )
}
