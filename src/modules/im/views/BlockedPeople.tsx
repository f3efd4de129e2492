import { LongList } from '@/design/refresh/LongList'
import { imTexts } from '@/design/strings/imTexts'
import styles from './BlockedPeople.module.css'
import nobody from './blacklist_empty.svg'
import { ContactRow } from './ContactRow'

interface Props<Person> {
  people: readonly Person[]
  /** Shown if nobody is blocked. */
  emptyText: string
  onRemove: (person: Person) => void
}

/** The people on a blacklist, each with a button to take them off it. */
export function BlockedPeople<Person extends Parameters<typeof ContactRow>[0]['person']>(
  props: Props<Person>,
) {
  const { people, emptyText, onRemove } = props
  if (people.length === 0) {
    return (
      <div className={styles.nobody}>
        <img src={nobody} alt="" />
        {emptyText}
      </div>
    )
  }
  return (
    <LongList items={people}>
      {(person) => (
        <ContactRow key={person.userID} person={person}>
          <button type="button" className={styles.remove} onClick={() => onRemove(person)}>
            {imTexts.remove}
          </button>
        </ContactRow>
      )}
    </LongList>
  )
}
