import { Minus, Plus } from 'lucide-react'
import { Icon } from '@/design/icon/Icon'
import styles from './CountStepper.module.css'

interface Props {
  count: number
  /**
   * `onReduce` and `onAdd` run for each tap, also at the lowest and the highest count: the caller tells the user
   * where the limits are.
   */
  onReduce: () => void
  onAdd: () => void
}

/** How many pieces, between a minus and a plus. */
export function CountStepper({ count, onReduce, onAdd }: Props) {
  return (
    <div className={styles.stepper}>
      <button type="button" aria-label="减少" onClick={onReduce}>
        <Icon of={Minus} size={14} />
      </button>
      <output>{count}</output>
      <button type="button" aria-label="增加" onClick={onAdd}>
        <Icon of={Plus} size={14} />
      </button>
    </div>
  )
}
