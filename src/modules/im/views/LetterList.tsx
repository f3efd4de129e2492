/*
 * Lays people out in one long list with a heading before each letter, and lets a finger on the bar
 * at the edge jump through it. The sorted people are flattened once into rows, and the row number
 * of each heading is remembered. The bar knows only the tags and reports the one under the finger;
 * the list then turns that tag into a row to show, or scrolls to the top.
 */
import { type ReactNode, useMemo, useRef, useState } from 'react'
import type { HeldRows } from '@/design/refresh/HeldRows'
import { LongList } from '@/design/refresh/LongList'
import { ScrollerContext } from '@/design/refresh/ScrollerContext'
import type { Lettered } from '@/modules/im/records/people/underLetters'
import styles from './LetterList.module.css'

const TOP = '↑'

interface Props<Person extends Lettered> {
  /** Sorted by `underLetters`. A change needs a new list. */
  people: Person[]
  children: (person: Person) => ReactNode
  /** Stands above the first letter and scrolls with the list. */
  header?: ReactNode
}

/** People under the first letters of their names, with a bar of letters at the right edge. Fills its box. */
export function LetterList<Person extends Lettered>({ people, children, header }: Props<Person>) {
  const scroller = useRef<HTMLDivElement>(null)
  const list = useRef<HeldRows<string | Person>>(null)
  // Headings and people share one array, so a place is an index among both. With two people under
  // A and one under B, the rows are A, person, person, B, person, and the places are A at 0 and B
  // at 3.
  const { rows, places } = useMemo(() => {
    const rows: (string | Person)[] = []
    const places = new Map<string, number>()
    for (const person of people) {
      // Only the first person of a letter adds a heading. In an unsorted list a later A would land
      // under B without one.
      if (!places.has(person.tagIndex)) {
        places.set(person.tagIndex, rows.length)
        rows.push(person.tagIndex)
      }
      rows.push(person)
    }
    return { rows, places }
  }, [people])
  // A map keeps the order of insertion, so the bar runs in the same order as the headings. The
  // arrow is there only if a header stands above them.
  const tags = header ? [TOP, ...places.keys()] : [...places.keys()]

  return (
    <div className={styles.frame}>
      <div ref={scroller} className={styles.list}>
        {/* This element tells the list when the header changes its height. */}
        <div>
          {header}
          <ScrollerContext value={scroller}>
            <LongList items={rows} list={list}>
              {(row) =>
                typeof row === 'string' ? (
                  <h2 key={row} className={styles.tag}>
                    {row}
                  </h2>
                ) : (
                  <div key={row.userID}>{children(row)}</div>
                )
              }
            </LongList>
          </ScrollerContext>
        </div>
      </div>
      {tags.length > 1 && (
        <IndexBar
          tags={tags}
          onPick={(tag) =>
            tag === TOP ? scroller.current!.scrollTo(0, 0) : list.current!.show(places.get(tag)!)
          }
        />
      )}
    </div>
  )
}

/**
 * `picked` is set only while a finger is down. It marks the tag, shows the bubble and lets moves
 * count.
 */
function IndexBar({ tags, onPick }: { tags: string[]; onPick: (tag: string) => void }) {
  const [picked, setPicked] = useState<string>()
  const pick = ({ currentTarget, clientY }: React.PointerEvent) => {
    const { top, height } = currentTarget.getBoundingClientRect()
    // With 20 tags on a bar 400 high, a finger 130 below its top gives 6.5, so index 6. A captured
    // finger can leave the bar, hence the clamping to the first and last tag below.
    const at = Math.floor(((clientY - top) / height) * tags.length)
    const tag = tags[Math.max(0, Math.min(at, tags.length - 1))]
    // Moving within one tag must not scroll again. Lifting the finger clears `picked`, so the same
    // tag can be tapped twice.
    if (!tag || tag === picked) return
    setPicked(tag)
    onPick(tag)
  }
  return (
    <>
      <div
        className={styles.index}
        onPointerDown={(event) => {
          // Capture keeps moves and the release coming here when the finger slides off the bar.
          // Otherwise the bubble could stay.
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
