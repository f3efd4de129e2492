import { observer } from 'mobx-react-lite'
import { type ReactElement, type RefObject, useContext, useLayoutEffect, useRef, useState } from 'react'
import { HeldRows } from './HeldRows'
import { ScrollerContext } from './ScrollerContext'

interface Props<T> {
  items: readonly T[]
  /** Draws one item; its view observes what it reads. */
  children: (item: T, index: number) => ReactElement
  /** Gets the rows, for callers that scroll to one of them. */
  list?: RefObject<HeldRows<T> | null>
}

/**
 * A list of any length, anywhere in a page: only the rows on the screen are in the document. Whatever changes above
 * them, they stay where they are, provided that each has a `key`.
 */
export const LongList = observer(function LongList<T>({ items, children, list }: Props<T>) {
  const scroller = useContext(ScrollerContext)
  const place = useRef<HTMLDivElement>(null)
  const [above, setAbove] = useState(0)
  useLayoutEffect(() => {
    // Runs before the first paint, and again when what stands above has grown.
    const observer = new ResizeObserver(() => {
      const area = scroller.current!
      const top = place.current!.getBoundingClientRect().top - area.getBoundingClientRect().top
      setAbove(Math.round(top + area.scrollTop))
    })
    observer.observe(place.current!.parentElement!)
    return () => observer.disconnect()
  }, [scroller])
  return (
    <div ref={place}>
      <HeldRows items={items.slice()} scroller={scroller} place={place} above={above} ref={list}>
        {children}
      </HeldRows>
    </div>
  )
})
