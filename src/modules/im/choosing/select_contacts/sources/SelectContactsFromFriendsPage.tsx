import { observer } from 'mobx-react-lite'
import { PageFrame } from '@/design/page/PageFrame'
import { imTexts } from '@/design/strings/imTexts'
import { LetterList } from '@/modules/im/views/LetterList'
import { NotHereYet } from '@/modules/im/views/NotHereYet'
import { definePage } from '@/platform/navigation'
import { lazyPut, useController } from '@/platform/registry'
import { ChoiceRow } from '../ChoiceRow'
import { CheckedConfirmView } from './CheckedConfirmView'
import { PickerSource } from './PickerSource'
import { SelectAllRow } from './SelectAllRow'
import styles from './sources.module.css'

const SelectContactsFromFriendsPage = observer(function SelectContactsFromFriendsPage() {
  const { picker } = useController(PickerSource)
  return (
    <PageFrame title={imTexts.myFriend} padding={0} footer={<CheckedConfirmView />}>
      <div className={styles.list}>
        <SelectAllRow choices={picker.rows} />
        <LetterList people={picker.rows} header={picker.isKnown === false && <NotHereYet />}>
          {(row) => <ChoiceRow picker={picker} choice={row} />}
        </LetterList>
      </div>
    </PageFrame>
  )
})

export default definePage({ bind: () => lazyPut(PickerSource), view: SelectContactsFromFriendsPage })
