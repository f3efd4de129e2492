import { ChevronUp } from 'lucide-react'
import { observer } from 'mobx-react-lite'
import { showName } from '@/core/messaging/showName'
import { Button } from '@/design/button/Button'
import { GradientButton } from '@/design/button/GradientButton'
import { SheetFrame } from '@/design/dialog/SheetFrame'
import { Icon } from '@/design/icon/Icon'
import { fill } from '@/design/strings/fill'
import { imTexts } from '@/design/strings/imTexts'
import { nav } from '@/platform/navigation'
import styles from './ChosenBar.module.css'
import { ContactRow } from './ContactRow'

interface Props<Person> {
  /** Returns the chosen people. A function, so that the sheet with their names follows every change too. */
  chosen: () => readonly Person[]
  onRemove: (person: Person) => void
  /** How many people can be chosen. */
  most: number
  /** Runs when the button is tapped. Without it, the button is disabled. */
  onConfirm?: () => void
}

type Person = Parameters<typeof ContactRow>[0]['person'] & { isGroup?: boolean }

/** The bar with the chosen people and the button to go on. */
export const ChosenBar = observer(function ChosenBar<P extends Person>(props: Props<P>) {
  const { chosen, most, onConfirm } = props
  const people = chosen()
  return (
    <div className={styles.bar}>
      <button type="button" className={styles.chosen} onClick={() => showChosen(props)}>
        <b>
          {fill(imTexts.selectedPeopleCount, people.length)}
          <Icon of={ChevronUp} size={16} />
        </b>
        {people.length > 0 && <small>{people.map(showName).join('、')}</small>}
      </button>
      <Button disabled={!onConfirm} onClick={onConfirm}>
        {fill(imTexts.confirmSelectedPeople, people.length, most)}
      </Button>
    </div>
  )
})

const showChosen = <P extends Person>(props: Props<P>) =>
  nav.show<void>((close) => <Chosen {...props} onClose={() => close()} />, { kind: 'sheet' })

const Chosen = observer(function Chosen<P extends Person>(props: Props<P> & { onClose: () => void }) {
  const { chosen, onRemove, onClose } = props
  const people = chosen()
  return (
    <SheetFrame
      title={fill(imTexts.selectedPeopleCount, people.length)}
      height={0.6}
      footer={<GradientButton onPress={onClose}>{imTexts.confirm}</GradientButton>}
    >
      {people.map((person) => (
        <ContactRow key={person.userID} person={person} isGroup={person.isGroup}>
          <button type="button" className={styles.remove} onClick={() => onRemove(person)}>
            {imTexts.remove}
          </button>
        </ContactRow>
      ))}
    </SheetFrame>
  )
})
