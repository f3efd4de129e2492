import { Star } from 'lucide-react'
import { Icon } from '../icon/Icon'
import styles from './StarRating.module.css'

const STARS = 5

interface Props {
  title: string
  /** From 0 to 5. */
  rating: number
  onChange: (rating: number) => void
  /** Shown only when there is one for each star. */
  captions?: readonly string[]
}

export function StarRating({ title, rating, onChange, captions = [] }: Props) {
  return (
    <div className={styles.row}>
      <span className={styles.title}>{title}</span>
      {Array.from({ length: STARS }, (_, i) => (
        <button
          key={i}
          type="button"
          className={styles.star}
          data-on={i < rating}
          aria-label={`${title}${i + 1}星`}
          aria-pressed={i < rating}
          onClick={() => onChange(i + 1)}
        >
          <Icon of={Star} size={20} weight={1.5} filled />
          {captions.length === STARS && captions[i]}
        </button>
      ))}
    </div>
  )
}
