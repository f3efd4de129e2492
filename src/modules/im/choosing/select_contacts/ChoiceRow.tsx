import { observer } from 'mobx-react-lite'
import type { ReactNode } from 'react'
import type { SelectedContact } from '@/core/messaging/SelectContacts'
import { Radio } from '@/design/form/Radio'
import { ContactRow } from '@/modules/im/views/ContactRow'
import type { SelectContactsController } from './SelectContactsController'

interface Props {
  picker: SelectContactsController
  choice: SelectedContact
  /** Replaces the name. */
  label?: ReactNode
}

/** The row of a person or a group that can be chosen. A tap draws only this row again. */
export const ChoiceRow = observer(function ChoiceRow({ picker, choice, label }: Props) {
  const { isForOne } = picker.purpose
  const [isFixed, isChecked] = [picker.isDefaultChecked(choice), picker.isChecked(choice)]
  return (
    <ContactRow
      person={choice}
      isGroup={choice.isGroup}
      label={label}
      isChosen={isForOne ? undefined : isFixed || isChecked}
      leading={!isForOne && <Radio selected={isChecked} enabled={!isFixed} />}
      onPress={() => picker.onTap(choice)}
    />
  )
})
