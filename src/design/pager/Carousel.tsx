import { type ReactNode, useEffect, useRef, useState } from 'react'
import { Pager } from './Pager'

interface Props {
  count: number
  children: (index: number) => ReactNode
  onChange?: (index: number) => void
  /** How long a page stands before the next one comes by itself. */
  stayMs?: number
  upright?: boolean
  /** True if a finger can't move the pages. */
  isFixed?: boolean
  className?: string
}

/** Pages in an endless row that moves on by itself and with the finger. */
export function Carousel({ count, children, onChange, stayMs = 3000, className, ...look }: Props) {
  const [index, setIndex] = useState(0)
  const view = useRef<HTMLDivElement>(null)
  const isHeld = useRef(false)
  const show = (next: number) => {
    setIndex(next)
    onChange?.(next)
  }

  // It stands still while nobody sees it: no page ahead of time, no work behind another page.
  useEffect(() => {
    if (count < 2) return
    let timer: ReturnType<typeof setTimeout>
    const next = () => {
      if (isHeld.current) timer = setTimeout(next, stayMs)
      else show((index + 1) % count)
    }
    const observer = new IntersectionObserver((entries) => {
      clearTimeout(timer)
      if (entries.at(-1)!.isIntersecting) timer = setTimeout(next, stayMs)
    })
    observer.observe(view.current!)
    return () => {
      observer.disconnect()
      clearTimeout(timer)
    }
  })

  const hold = () => {
    isHeld.current = true
  }
  const release = () => {
    isHeld.current = false
  }
  return (
    <div ref={view} className={className} onTouchStart={hold} onTouchEnd={release} onTouchCancel={release}>
      <Pager count={count} index={index} onChange={show} isEndless={count > 1} {...look}>
        {children}
      </Pager>
    </div>
  )
}
