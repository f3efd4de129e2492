import { type ReactNode, useState } from 'react'
import styles from './SwipePages.module.css'

interface Props {
  count: number
  /** Draws a page; only the one in view and its neighbours are drawn. */
  children: (index: number) => ReactNode
  className?: string
}

/** Pages side by side, from the first to the last, with dots that tell which one is shown. */
export function SwipePages({ count, children, className }: Props) {
  const [shown, setShown] = useState(0)
  return (
    <div className={className ? `${styles.view} ${className}` : styles.view}>
      <div
        className={styles.row}
        data-scroll-x
        onScroll={({ currentTarget }) =>
          setShown(Math.round(currentTarget.scrollLeft / currentTarget.clientWidth))
        }
      >
        {Array.from({ length: count }, (_, index) => (
          <div key={index} className={styles.page} inert={index !== shown}>
            {Math.abs(index - shown) < 2 && children(index)}
          </div>
        ))}
      </div>
      {count > 1 && (
        <div className={styles.dots}>
          {Array.from({ length: count }, (_, index) => (
            <i key={index} data-shown={index === shown ? '' : undefined} />
          ))}
        </div>
      )}
    </div>
  )
}
