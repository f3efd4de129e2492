import { observer } from 'mobx-react-lite'
import type { ReactNode } from 'react'
import { Radio } from '@/design/form/Radio'
import { ContactRow } from '@/modules/im/views/ContactRow'
import type { Choice, SelectContactsController } from './SelectContactsController'

interface Props {
  picker: SelectContactsController
  choice: Choice
  /** Replaces the name. */
  label?: ReactNode
}

/** The row of a person or a group that can be chosen. A tap draws only this row again. */
export const ChoiceRow = observer(function ChoiceRow({ picker, choice, label }: Props) {
  const [isFixed, isChecked] = [picker.isDefaultChecked(choice), picker.isChecked(choice)]
  return (
    <ContactRow
      person={choice}
      isGroup={choice.isGroup}
      label={label}
      isChosen={isFixed || isChecked}
      leading={<Radio selected={isChecked} enabled={!isFixed} />}
      onPress={() => picker.onTap(choice)}
    />
  )
})
