import { type ReactNode, useEffect, useRef, useState } from 'react'
import styles from './RisingSlides.module.css'

const STAY_MS = 8000

interface Props {
  count: number
  children: (index: number) => ReactNode
  className?: string
}

/** Slides that move upwards by themselves, round and round, while somebody can see them. */
export function RisingSlides({ count, children, className }: Props) {
  const [place, setPlace] = useState(0)
  const view = useRef<HTMLDivElement>(null)
  useEffect(() => {
    if (count < 2) return
    let timer: ReturnType<typeof setInterval>
    const observer = new IntersectionObserver((entries) => {
      clearInterval(timer)
      if (entries.at(-1)!.isIntersecting) timer = setInterval(() => setPlace((before) => before + 1), STAY_MS)
    })
    observer.observe(view.current!)
    return () => {
      observer.disconnect()
      clearInterval(timer)
    }
  }, [count])
  return (
    <div ref={view} className={className ? `${styles.view} ${className}` : styles.view}>
      {[place - 1, place].map(
        (at) =>
          at >= 0 &&
          count > 0 && (
            <div
              key={at}
              className={styles.slide}
              data-move={at < place ? 'out' : at > 0 ? 'in' : undefined}
              inert={at < place}
            >
              {children(at % count)}
            </div>
          ),
      )}
    </div>
  )
}
