import { observer } from 'mobx-react-lite'
import { PageFrame } from '@/design/page/PageFrame'
import { LongList } from '@/design/refresh/LongList'
import { fill } from '@/design/strings/fill'
import { imTexts } from '@/design/strings/imTexts'
import { GroupListController } from '@/modules/im/records/groups/GroupListController'
import { NotHereYet } from '@/modules/im/views/NotHereYet'
import { definePage } from '@/platform/navigation'
import { lazyPut, useController } from '@/platform/registry'
import { ChoiceRow } from '../ChoiceRow'
import { CheckedConfirmView } from './CheckedConfirmView'
import { choiceOf } from './choiceOf'
import { PickerSource } from './PickerSource'
import { SelectAllRow } from './SelectAllRow'
import styles from './sources.module.css'

const SelectContactsFromGroupPage = observer(function SelectContactsFromGroupPage() {
  const { picker } = useController(PickerSource)
  const { groups } = useController(GroupListController)
  const { items, failure } = groups
  return (
    <PageFrame title={imTexts.myGroup} padding={0} footer={<CheckedConfirmView />}>
      <SelectAllRow choices={items.map(choiceOf)} />
      {failure !== null && <NotHereYet onRetry={() => groups.reload()} />}
      <LongList items={items}>
        {(group) => (
          <ChoiceRow
            key={group.groupID}
            picker={picker}
            choice={choiceOf(group)}
            label={
              <>
                {group.groupName}
                <small className={styles.count}>{fill(imTexts.nPerson, group.memberCount)}</small>
              </>
            }
          />
        )}
      </LongList>
    </PageFrame>
  )
})

export default definePage({
  bind: () => {
    lazyPut(PickerSource)
    lazyPut(GroupListController)
  },
  view: SelectContactsFromGroupPage,
})
