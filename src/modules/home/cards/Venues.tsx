import type { ReactNode } from 'react'
import type { ListedVenue } from '@/api/records/home/ListedVenue'
import { HalfVenue } from './HalfVenue'
import styles from './Venues.module.css'
import { WideVenue } from './WideVenue'

interface Props {
  venues: readonly ListedVenue[]
  /** Stands beside the venues, which then form a column. */
  aside?: ReactNode
}

/** Shows one venue over the whole width, or the first two side by side. */
export function Venues({ venues, aside }: Props) {
  const [first, second] = venues
  if (!first) return null
  if (aside) {
    return (
      <div className={styles.block}>
        {aside}
        <div className={styles.column}>
          {venues.slice(0, 2).map((venue) => (
            <HalfVenue key={venue.id} venue={venue} showDescription={Boolean(venue.description)} />
          ))}
        </div>
      </div>
    )
  }
  return (
    <div className={styles.block}>
      {second ? (
        [first, second].map((venue) => (
          <HalfVenue
            key={venue.id}
            venue={venue}
            showDescription={Boolean(first.description || second.description)}
          />
        ))
      ) : (
        <WideVenue venue={first} />
      )}
    </div>
  )
}
