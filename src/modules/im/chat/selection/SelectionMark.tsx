import { observer } from 'mobx-react-lite'
import { Radio } from '@/design/form/Radio'
import type { RowProps } from '../rows/RowProps'
import { canSelect } from './ChatSelection'
import styles from './SelectionMark.module.css'

/** While messages are being selected, a tap anywhere on a row selects or unselects it. */
export const SelectionMark = observer(function SelectionMark({ chat: { selection }, message }: RowProps) {
  if (!canSelect(message)) return <span className={styles.cover} />
  const isSelected = selection.isSelected(message)
  return (
    <button
      type="button"
      className={styles.cover}
      aria-label="选择"
      aria-pressed={isSelected}
      onClick={() => selection.toggle(message)}
    >
      <Radio selected={isSelected} size={24} />
    </button>
  )
})
