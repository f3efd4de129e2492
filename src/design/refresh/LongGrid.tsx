import { observer } from 'mobx-react-lite'
import type { ReactElement } from 'react'
import styles from './LongGrid.module.css'
import { LongList } from './LongList'

interface Props<T> {
  items: readonly T[]
  columns: number
  /** Draws one tile, with its key. */
  children: (item: T) => ReactElement
  /** Of a row: its gaps; that to the next row is its padding, as lists measure it. */
  className?: string
}

/** Tiles of one size in columns, however many: only the rows on the screen are in the document. */
export const LongGrid = observer(function LongGrid<T>({ items, columns, children, className }: Props<T>) {
  const rows = Array.from({ length: Math.ceil(items.length / columns) }, (_, row) =>
    items.slice(row * columns, (row + 1) * columns),
  )
  return (
    <LongList items={rows}>
      {(row, at) => (
        <div
          key={at}
          className={className ? `${styles.row} ${className}` : styles.row}
          style={{ '--columns': columns }}
        >
          {row.map(children)}
        </div>
      )}
    </LongList>
  )
})
