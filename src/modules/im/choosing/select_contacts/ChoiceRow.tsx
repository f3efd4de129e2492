import { observer } from 'mobx-react-lite'
import type { ReactNode } from 'react'
import { Radio } from '@/design/form/Radio'
import { ContactRow } from '@/modules/im/views/ContactRow'
import type { Choice, SelectContactsController } from './SelectContactsController'

interface Props {
  picker: SelectContactsController
  choice: Choice
  /** In place of the name. */
  label?: ReactNode
}

/** Somebody who can be chosen, or a group. Each row watches its own mark. */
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
