import { type ReactNode, useState } from 'react'
import { Pager } from '@/design/pager/Pager'
import styles from './SwipePages.module.css'

interface Props {
  count: number
  children: (index: number) => ReactNode
  className?: string
}

/** Pages side by side that the user swipes through, with a dot for each. */
export function SwipePages({ count, children, className }: Props) {
  const [shown, setShown] = useState(0)
  return (
    <div className={className ? `${styles.view} ${className}` : styles.view}>
      <Pager count={count} index={shown} onChange={setShown}>
        {children}
      </Pager>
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
