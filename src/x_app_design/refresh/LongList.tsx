import { observer } from 'mobx-react-lite'
import { type ReactElement, useContext, useLayoutEffect, useRef, useState } from 'react'
import { Virtualizer } from 'virtua'
import { ListRows } from './ListRows'
import { ScrollerContext } from './ScrollerContext'

interface Props<T> {
  items: readonly T[]
  /** Draws one item; its view observes what it reads. */
  children: (item: T, index: number) => ReactElement
}

/** A list of any length, anywhere in a page: only the rows on the screen are in the document. */
export const LongList = observer(function LongList<T>({ items, children }: Props<T>) {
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
      <Virtualizer as={ListRows} data={items.slice()} scrollRef={scroller} startMargin={above}>
        {children}
      </Virtualizer>
    </div>
  )
})
