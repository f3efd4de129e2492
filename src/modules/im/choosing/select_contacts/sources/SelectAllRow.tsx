import { observer } from 'mobx-react-lite'
import type { SelectedContact } from '@/core/messaging/SelectContacts'
import { Radio } from '@/design/form/Radio'
import { imTexts } from '@/design/strings/imTexts'
import { useController } from '@/platform/registry'
import { PickerSource } from './PickerSource'
import styles from './sources.module.css'

/** A row that chooses everybody on the page, or nobody if all were chosen. */
export const SelectAllRow = observer(function SelectAllRow({ choices }: { choices: SelectedContact[] }) {
  const source = useController(PickerSource)
  if (source.picker.purpose.isForOne) return null
  const isSelectAll = source.isSelectAll(choices)
  return (
    <button
      type="button"
      className={styles.all}
      aria-pressed={isSelectAll}
      onClick={() => source.selectAll(choices)}
    >
      <Radio selected={isSelectAll} />
      {imTexts.selectAll}
    </button>
  )
})
