/*
 * Sums up a picker's choices in a bar, with a button to confirm them and a sheet to look through
 * them. Bar and sheet read the same `checkedList`, so whoever is removed in the sheet disappears
 * from the bar too. Only the bar's button confirms, through PickerSource; the sheet's button
 * merely closes the sheet.
 */
import { ChevronUp } from 'lucide-react'
import { observer } from 'mobx-react-lite'
import { Button } from '@/im_common/buttons/Button'
import { showName } from '@/im_common/contacts/showName'
import { nav } from '@/platform/navigation'
import { useController } from '@/platform/registry'
import { XGradientButton } from '@/x_app_design/button/XGradientButton'
import { XSheet } from '@/x_app_design/dialog/XSheet'
import { Icon } from '@/x_app_design/icon/Icon'
import { fill } from '@/x_app_design/strings/fill'
import { StrRes } from '@/x_app_design/strings/StrRes'
import { ContactRow } from '../../views/ContactRow'
import type { SelectContactsLogic } from '../SelectContactsLogic'
import { PickerSource } from './PickerSource'
import styles from './sources.module.css'

/** What the picker's button shows as the most that can be chosen; nothing holds anybody to it. */
const MOST = 999

/** Who has been chosen so far, and the way on. */
export const CheckedConfirmView = observer(function CheckedConfirmView() {
  const source = useController(PickerSource)
  const { checkedList } = source.picker
  // Fixed contacts aren't in `checkedList`, so they neither count here nor enable the button.
  const count = checkedList.length
  return (
    <div className={styles.bar}>
      <button type="button" className={styles.chosen} onClick={() => showChosen(source.picker)}>
        <b>
          {fill(StrRes.selectedPeopleCount, count)}
          <Icon of={ChevronUp} size={16} />
        </b>
        {count > 0 && <small>{checkedList.map(showName).join('、')}</small>}
      </button>
      <Button disabled={!count} onClick={() => source.confirm()}>
        {fill(StrRes.confirmSelectedPeople, count, MOST)}
      </Button>
    </div>
  )
})

/**
 * The sheet gets the picker itself, not a copy of the list, and so follows every change while it
 * is open. Wrapping `close` keeps it free of whatever arguments a button might pass.
 */
const showChosen = (picker: SelectContactsLogic) =>
  nav.show<void>((close) => <Chosen picker={picker} onClose={() => close()} />, { kind: 'sheet' })

/**
 * The sheet removes with `onTap`, which toggles: it can only take away here, because everybody
 * listed is chosen and not fixed. Removing the last one leaves the sheet open with an empty list
 * and a count of zero.
 */
const Chosen = observer(function Chosen(props: { picker: SelectContactsLogic; onClose: () => void }) {
  const { picker, onClose } = props
  return (
    <XSheet
      title={fill(StrRes.selectedPeopleCount, picker.checkedList.length)}
      height={0.6}
      footer={<XGradientButton onPress={onClose}>{StrRes.confirm}</XGradientButton>}
    >
      {picker.checkedList.map((choice) => (
        <ContactRow key={choice.userID} person={choice} isGroup={choice.isGroup}>
          <button type="button" className={styles.remove} onClick={() => picker.onTap(choice)}>
            {StrRes.remove}
          </button>
        </ContactRow>
      ))}
    </XSheet>
  )
})
