import { observer } from 'mobx-react-lite'
import { ChosenBar } from '@/modules/im/views/ChosenBar'
import { useController } from '@/platform/registry'
import { PickerSource } from './PickerSource'

/** The button names this number as the most that can be chosen, but nothing enforces it. */
const MOST = 999

export const CheckedConfirmView = observer(function CheckedConfirmView() {
  const source = useController(PickerSource)
  const { picker } = source
  if (picker.purpose.isForOne) return null
  return (
    <ChosenBar
      chosen={() => picker.checkedList}
      onRemove={(choice) => picker.onTap(choice)}
      most={MOST}
      onConfirm={picker.checkedList.length ? () => void source.confirm() : undefined}
    />
  )
})
