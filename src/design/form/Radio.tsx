import { Check } from 'lucide-react'
import { Icon } from '../icon/Icon'
import styles from './Radio.module.css'

interface Props {
  selected: boolean
  /** Runs when the mark is tapped. Without it the mark takes no taps, and the row around it does. */
  onPress?: () => void
  /** In units of the design. */
  size?: number
  /** A disabled one looks filled, ticked or not, and still takes taps. */
  enabled?: boolean
  label?: string
}

export function Radio({ selected, onPress, size = 20, enabled = true, label }: Props) {
  const Mark = onPress ? 'button' : 'span'
  return (
    <Mark
      type={onPress && 'button'}
      className={styles.radio}
      style={{ '--size': size }}
      data-look={enabled ? (selected ? 'selected' : undefined) : 'disabled'}
      aria-label={label}
      aria-pressed={onPress && selected}
      onClick={
        onPress &&
        ((event) => {
          // The row around the mark often has a tap of its own, which mustn't run too.
          event.stopPropagation()
          onPress()
        })
      }
    >
      {(selected || !enabled) && <Icon of={Check} size={size * 0.7} weight={4} />}
    </Mark>
  )
}
