import { observer } from 'mobx-react-lite'
import { type ReactElement, useLayoutEffect, useRef } from 'react'
import { Virtualizer } from 'virtua'
import type { EndFollower } from './EndFollower'
import styles from './GrowingList.module.css'
import { ListRows } from './ListRows'

interface Props<T> {
  /** The oldest first. */
  items: readonly T[]
  end: EndFollower
  /** For who doesn't see it. */
  label: string
  /** Draws one item; its view observes what it reads. */
  children: (item: T, index: number) => ReactElement
}

/**
 * A list of any length that fills its place and follows what comes at its end. Only the rows on the screen are drawn.
 */
export const GrowingList = observer(function GrowingList<T>({ items, end, label, children }: Props<T>) {
  const scroller = useRef<HTMLDivElement>(null)
  useLayoutEffect(() => end.attach(scroller.current!), [end])
  useLayoutEffect(() => end.settle())
  return (
    <div ref={scroller} className={styles.list} role="log" aria-label={label}>
      <Virtualizer as={ListRows} data={items.slice()} onResize={() => end.settle()}>
        {children}
      </Virtualizer>
    </div>
  )
})
