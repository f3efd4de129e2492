import type { ReactNode } from 'react'
import type { ListedVenue } from '@/api/records/home/ListedVenue'
import { VenueCard } from './VenueCard'
import styles from './Venues.module.css'

interface Props {
  venues: readonly ListedVenue[]
  /** Stands beside the venues, which then form a column. */
  aside?: ReactNode
}

/** Shows one venue over the whole width, or the first two side by side. */
export function Venues({ venues, aside }: Props) {
  const shown = venues.slice(0, 2)
  if (!shown.length) return null
  if (aside) {
    return (
      <div className={styles.block}>
        {aside}
        <div className={styles.column}>
          {shown.map((venue) => (
            <VenueCard
              key={venue.id}
              venue={venue}
              showDescription={Boolean(venue.description)}
              shape={shown.length === 1 ? 'tall' : 'half'}
            />
          ))}
        </div>
      </div>
    )
  }
  const showDescription = shown.some(({ description }) => description)
  return (
    <div className={styles.block}>
      {shown.map((venue) => (
        <VenueCard
          key={venue.id}
          venue={venue}
          showDescription={showDescription}
          shape={shown.length === 1 ? 'wide' : 'half'}
        />
      ))}
    </div>
  )
}
