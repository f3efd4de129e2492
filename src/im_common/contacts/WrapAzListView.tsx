import { type ReactNode, useLayoutEffect, useMemo, useRef, useState } from 'react'
import { VList, type VListHandle } from 'virtua'
import type { ISUserInfo } from './convertToAZList'
import styles from './WrapAzListView.module.css'

const TOP = '↑'

interface Props<Person extends ISUserInfo> {
  /** In order, as `convertToAZList` answers them; a change brings a new list. */
  people: Person[]
  children: (person: Person) => ReactNode
  /** Scrolls with the list above its first letter. */
  header?: ReactNode
}

/** People under their letters, with the bar of letters at the right edge. Fills the room that it gets. */
export function WrapAzListView<Person extends ISUserInfo>({ people, children, header }: Props<Person>) {
  const list = useRef<VListHandle>(null)
  const [anchor] = useState(() => new Anchor<string | Person>())
  const hasHeader = Boolean(header)
  const { rows, places } = useMemo(() => {
    const rows: (string | Person)[] = hasHeader ? [TOP] : []
    const places = new Map<string, number>(hasHeader ? [[TOP, 0]] : [])
    for (const person of people) {
      if (!places.has(person.tagIndex)) {
        places.set(person.tagIndex, rows.length)
        rows.push(person.tagIndex)
      }
      rows.push(person)
    }
    return { rows, places }
  }, [people, hasHeader])

  useLayoutEffect(() => anchor.hold(list.current!, rows), [anchor, rows])

  return (
    <div className={styles.frame}>
      <VList
        ref={list}
        className={styles.list}
        data={rows}
        onScroll={(offset) => anchor.drop(list.current!, rows, offset)}
      >
        {(row) => {
          if (row === TOP) return <div key={row}>{header}</div>
          if (typeof row !== 'string') return <div key={row.userID}>{children(row)}</div>
          return (
            <h2 key={row} className={styles.tag}>
              {row}
            </h2>
          )
        }}
      </VList>
      {places.size > 1 && (
        <IndexBar tags={[...places.keys()]} onPick={(tag) => list.current?.scrollToIndex(places.get(tag)!)} />
      )}
    </div>
  )
}

/** The row at the upper edge stays there when somebody comes or goes above it. */
class Anchor<Row extends string | ISUserInfo> {
  private key = ''
  private hidden = 0

  drop(list: VListHandle, rows: Row[], offset: number) {
    const at = list.findItemIndex(offset)
    // At its top the list shows who is new.
    this.key = offset > 0 ? keyOf(rows[at]) : ''
    this.hidden = offset - list.getItemOffset(at)
  }

  hold(list: VListHandle, rows: Row[]) {
    const at = this.key ? rows.findIndex((row) => keyOf(row) === this.key) : -1
    if (at >= 0) list.scrollTo(list.getItemOffset(at) + this.hidden)
  }
}

const keyOf = (row?: string | ISUserInfo) => (typeof row === 'object' ? row.userID : (row ?? ''))

function IndexBar({ tags, onPick }: { tags: string[]; onPick: (tag: string) => void }) {
  const [picked, setPicked] = useState<string>()
  const pick = ({ currentTarget, clientY }: React.PointerEvent) => {
    const { top, height } = currentTarget.getBoundingClientRect()
    const at = Math.floor(((clientY - top) / height) * tags.length)
    const tag = tags[Math.max(0, Math.min(at, tags.length - 1))]
    if (tag === picked) return
    setPicked(tag)
    onPick(tag)
  }
  return (
    <>
      <div
        className={styles.index}
        onPointerDown={(event) => {
          event.currentTarget.setPointerCapture(event.pointerId)
          pick(event)
        }}
        onPointerMove={(event) => picked && pick(event)}
        onPointerUp={() => setPicked(undefined)}
        onPointerCancel={() => setPicked(undefined)}
      >
        {tags.map((tag) => (
          <span key={tag} data-picked={tag === picked || undefined}>
            {tag}
          </span>
        ))}
      </div>
      {picked && <div className={styles.bubble}>{picked}</div>}
    </>
  )
}
