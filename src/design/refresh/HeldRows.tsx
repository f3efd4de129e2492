import { Component, createRef, type ReactElement, type RefObject } from 'react'
import { type CustomItemComponentProps, Virtualizer, type VirtualizerHandle } from 'virtua'
import { ListRows } from './ListRows'

interface Props<T> {
  items: readonly T[]
  children: (item: T, index: number) => ReactElement
  scroller: RefObject<HTMLElement | null>
  /** The element that contains nothing but the rows. */
  place: RefObject<HTMLElement | null>
  /** The height of what stands above the rows in the scroller. */
  above: number
}

/** A row, and how far it stands below the upper edge of what one sees. */
interface Anchor {
  row: Element
  top: number
}

/** There is one scroll event a frame: after so many the heights of all rows that a change has brought are known. */
const SETTLING_EVENTS = 4

/**
 * The rows of a long list, which stay where one sees them while others come, go or move above. The virtual list knows
 * heights by their place in the list and would be wrong by every row that has another one: what counts is where a row
 * stands in the document. A class, as only these are told before the document changes.
 */
export class HeldRows<T> extends Component<Props<T>> {
  private readonly list = createRef<VirtualizerHandle>()
  /** These stand still until somebody scrolls: the first that is still drawn counts. */
  private anchors: Anchor[] = []
  /** A row that is to stand there as soon as it is drawn, after the list has gone to `offset`. */
  private wanted: { index: number; top: number; offset: number } | null = null
  private settling = new AbortController()

  /** Leads to a row. */
  show(index: number) {
    this.lead(index, 0)
  }

  override getSnapshotBeforeUpdate(): Anchor[] {
    const { scroller, rows } = this
    // Who sees the beginning sees what is new there.
    if (this.topOf(rows) > -1) return []
    return [...rows.children]
      .map((row) => ({ row, top: this.topOf(row) }))
      .filter(({ row, top }) => top + row.clientHeight > 0 && top < scroller.clientHeight)
  }

  override componentDidUpdate(before: Props<T>, _: unknown, seen: Anchor[]) {
    const { wanted } = this
    if (wanted) return this.leadAfter(before, [wanted])
    if (!seen.length) return this.settle()
    const staying = seen
      .filter(({ row }) => row.isConnected)
      .map(({ row, top }) => ({ row, top, moved: this.topOf(row) - top }))
    // One that moves by itself, like a chat with a new message, doesn't take the list along.
    const isWithAnother = (one: (typeof staying)[number]) =>
      staying.some((other) => other !== one && isSame(other.moved, one.moved))
    const first = staying.find(isWithAnother) ?? staying[0]
    if (first) return this.keep(staying.filter(({ moved }) => isSame(moved, first.moved)))
    // So much has come or gone above that the rows which one saw aren't drawn any more.
    this.leadAfter(
      before,
      seen.map(({ row, top }) => ({ index: Number(row.getAttribute('data-index')), top })),
    )
  }

  override componentWillUnmount() {
    this.settle()
  }

  private get scroller() {
    return this.props.scroller.current!
  }

  private get rows() {
    return this.props.place.current!.firstElementChild!
  }

  private topOf(row: Element) {
    return row.getBoundingClientRect().top - this.scroller.getBoundingClientRect().top
  }

  /** The row's offset as the virtual list believes it to be. */
  private offsetOf(index: number) {
    return this.props.above + this.list.current!.getItemOffset(index)
  }

  private keep(anchors: Anchor[]) {
    this.settle()
    this.anchors = anchors
    this.follow()
  }

  /** To where the first of these rows is now that is still in the list. */
  private leadAfter(before: Props<T>, rows: { index: number; top: number }[]) {
    const { items, children } = this.props
    const places = new Map(items.map((item, at) => [children(item, at).key, at]))
    for (const { index, top } of rows) {
      const former = before.items[index]
      const key = former && before.children(former, index).key
      // Rows without keys are known by their place alone.
      const place = key ? places.get(key) : undefined
      if (place !== undefined) return this.lead(place, top)
    }
    this.settle()
  }

  private lead(index: number, top: number) {
    this.settle()
    this.wanted = { index, top, offset: this.scroller.scrollTop }
    this.follow()
  }

  private follow() {
    this.onDrawn()
    let events = 0
    // What moves because somebody scrolls is meant to.
    const look = () => {
      if (++events > SETTLING_EVENTS) return this.settle()
      const moved = this.movedBy()
      for (const anchor of this.anchors) anchor.top += moved
      const { wanted, scroller } = this
      if (!wanted || wanted.offset === scroller.scrollTop) return
      // At the end of the list the row can't get where it should: it is there, and goes along with the finger.
      if (this.anchors.length) this.wanted = null
      wanted.top += wanted.offset - scroller.scrollTop
      wanted.offset = scroller.scrollTop
    }
    // Before the virtual list hears of it and draws other rows.
    const options = { signal: this.settling.signal, capture: true, passive: true }
    this.scroller.addEventListener('scroll', look, options)
  }

  private settle() {
    this.anchors = []
    this.wanted = null
    this.settling.abort()
    this.settling = new AbortController()
  }

  /** The virtual list has drawn or measured rows: what it placed by wrong heights is corrected before anybody looks. */
  private onDrawn() {
    const { wanted, scroller } = this
    const row = wanted && this.rows.querySelector(`:scope > [data-index="${wanted.index}"]`)
    if (row) this.anchors = [{ row, top: wanted.top }]
    else if (wanted) scroller.scrollTop = this.offsetOf(wanted.index) - wanted.top
    const moved = this.movedBy()
    if (Math.abs(moved) >= 1) scroller.scrollTop += moved
    if (!wanted) return
    wanted.offset = scroller.scrollTop
    // A list that has just been made takes itself for shorter than it is, and ends before the row has got there.
    if (row && isSame(this.movedBy(), 0)) this.wanted = null
  }

  private movedBy(): number {
    const anchor = this.anchors.find(({ row }) => row.isConnected)
    return anchor ? this.topOf(anchor.row) - anchor.top : 0
  }

  override render() {
    const { items, children, scroller, above } = this.props
    return (
      <Virtualizer
        ref={this.list}
        as={ListRows}
        item={Row}
        data={items}
        scrollRef={scroller}
        startMargin={above}
        onScroll={() => this.onDrawn()}
        onResize={() => this.onDrawn()}
      >
        {children}
      </Virtualizer>
    )
  }
}

/** Says which one it is. */
const Row = ({ index, ...rest }: CustomItemComponentProps) => <div {...rest} data-index={index} />

const isSame = (one: number, other: number) => Math.abs(one - other) < 1
