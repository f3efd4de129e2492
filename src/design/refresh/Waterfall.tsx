import { observer } from 'mobx-react-lite'
import { memo, type ReactElement, useContext, useLayoutEffect, useReducer, useRef, useState } from 'react'
import { px } from '@/platform/screen/px'
import { idle } from '@/platform/time/idle'
import { drawNextFrame } from './drawNextFrame'
import { ScrollerContext } from './ScrollerContext'
import styles from './Waterfall.module.css'
import { WaterfallLayout } from './WaterfallLayout'

interface Props<T> {
  items: readonly T[]
  /** Draws one tile; its view observes what it reads. */
  children: (item: T) => ReactElement
}

const COLUMNS = 2
/** In units of the design, as in the style sheet. */
const GAP = 10
/** How far beyond the screen tiles are drawn, in screens: what is in view comes first, then step by step the others. */
const AHEAD = 0.75
const STEP = 0.25

/** Tiles of any height in two columns, however many: only those near the screen are in the document. */
export const Waterfall = observer(function Waterfall<T>({ items, children }: Props<T>) {
  const scroller = useContext(ScrollerContext)
  const area = useRef<HTMLDivElement>(null)
  const [layout] = useState(() => new WaterfallLayout<T>(COLUMNS, () => px(GAP)))
  const [[first, end], setDrawn] = useState([0, 0])
  const [, redraw] = useReducer((count: number) => count + 1, 0)
  // The area around is known as soon as all of the page stands in the document: one step later than this list.
  const [isPlaced, setPlaced] = useState(false)
  useLayoutEffect(() => setPlaced(true), [])
  const ahead = useRef(0)
  // One tile in the first frame, then two more, then four: all at once would hold up a slow phone.
  const most = useRef(1)
  layout.setItems(items.slice())

  /** Answers whether all tiles are drawn that are wanted now. */
  const look = () => {
    const screen = scroller.current!.getBoundingClientRect()
    const { top } = area.current!.getBoundingClientRect()
    const from = screen.top - top - ahead.current * screen.height
    const [first, end] = layout.between(from, from + (1 + 2 * ahead.current) * screen.height)
    const drawn: [number, number] = [first, Math.min(end, first + most.current)]
    setDrawn((before) => (before[0] === drawn[0] && before[1] === drawn[1] ? before : drawn))
    return drawn[1] === end
  }

  // Before the browser paints: tiles appear at their place.
  useLayoutEffect(() => {
    if (!isPlaced) return
    const heights = new Map<number, number>()
    for (const [at, element] of [...area.current!.children].entries()) {
      if (!layout.tiles[first + at]!.isMeasured)
        heights.set(first + at, element.getBoundingClientRect().height)
    }
    if (heights.size) {
      layout.measure(heights)
      redraw()
    }
    look()
  })

  // biome-ignore lint/correctness/useExhaustiveDependencies: it reads nothing that changes
  useLayoutEffect(() => {
    if (!isPlaced) return
    const element = area.current!
    const life = new AbortController()
    const onScroll = () => {
      ahead.current = AHEAD
      most.current = Number.POSITIVE_INFINITY
      look()
    }
    scroller.current!.addEventListener('scroll', onScroll, { passive: true, signal: life.signal })
    const lookAhead = async () => {
      most.current = Number.POSITIVE_INFINITY
      while (ahead.current < AHEAD) {
        await idle()
        if (life.signal.aborted) return
        ahead.current = Math.min(AHEAD, ahead.current + STEP)
        look()
      }
    }
    const lookOn = () => {
      if (life.signal.aborted) return
      most.current = 2 * most.current + 1
      if (look()) void lookAhead()
      else drawNextFrame(lookOn)
    }
    drawNextFrame(lookOn)
    // What stands above may grow, and the screen may turn.
    let width = element.clientWidth
    const observer = new ResizeObserver(() => {
      if (element.clientWidth !== width) {
        width = element.clientWidth
        layout.forgetHeights()
        redraw()
      }
      look()
    })
    for (let around = element; around !== scroller.current; around = around.parentElement as HTMLDivElement)
      observer.observe(around)
    return () => {
      life.abort()
      observer.disconnect()
    }
  }, [isPlaced])

  return (
    <div ref={area} className={styles.area} style={{ height: layout.height }}>
      {layout.tiles.slice(first, end).map(({ key, item, column, top }) => (
        <div key={key} className={styles.tile} data-column={column} style={{ top }}>
          <Content item={item}>{() => children(item)}</Content>
        </div>
      ))}
    </div>
  )
})

/** Scrolling draws no tile anew that is there already. */
const Content = memo(
  function Content({ children }: { item: unknown; children: () => ReactElement }) {
    return children()
  },
  (before, after) => before.item === after.item,
)
