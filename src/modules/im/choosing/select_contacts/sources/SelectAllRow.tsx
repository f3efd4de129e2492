import { observer } from 'mobx-react-lite'
import { Radio } from '@/design/form/Radio'
import { imTexts } from '@/design/strings/imTexts'
import { useController } from '@/platform/registry'
import type { Choice } from '../SelectContactsController'
import { PickerSource } from './PickerSource'
import styles from './sources.module.css'

/** A row that chooses everybody on the page, or nobody if all were chosen. */
export const SelectAllRow = observer(function SelectAllRow({ choices }: { choices: Choice[] }) {
  const source = useController(PickerSource)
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
