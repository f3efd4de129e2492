import { observer } from 'mobx-react-lite'
import { showName } from '@/core/messaging/showName'
import { SearchBox } from '@/design/bar/SearchBox'
import { PageFrame } from '@/design/page/PageFrame'
import { LongList } from '@/design/refresh/LongList'
import { Highlighted } from '@/design/text/Highlighted'
import { GroupListController } from '@/modules/im/records/groups/GroupListController'
import { NobodyFound } from '@/modules/im/views/NobodyFound'
import { NotHereYet } from '@/modules/im/views/NotHereYet'
import { TitleBar } from '@/modules/im/views/TitleBar'
import { definePage } from '@/platform/navigation'
import { lazyPut, useController } from '@/platform/registry'
import { ChoiceRow } from '../ChoiceRow'
import { ContactSearch } from './ContactSearch'
import { PickerSource } from './PickerSource'
import styles from './sources.module.css'

const SelectContactsFromSearchPage = observer(function SelectContactsFromSearchPage() {
  const search = useController(ContactSearch)
  const { picker, keyword, found } = search
  return (
    <PageFrame
      appBar={
        <TitleBar
          title={
            <SearchBox
              value={search.text}
              onChange={(text) => {
                search.text = text
              }}
              autoFocus
              className={styles.search}
            />
          }
        />
      }
      padding={0}
    >
      {keyword && !found.length && (picker.isKnown === false ? <NotHereYet /> : <NobodyFound />)}
      <LongList items={found}>
        {(row) => (
          <ChoiceRow
            key={row.userID}
            picker={picker}
            choice={row}
            label={<Highlighted text={showName(row)} keyword={keyword} />}
          />
        )}
      </LongList>
    </PageFrame>
  )
})

export default definePage({
  bind: () => {
    lazyPut(GroupListController)
    lazyPut(PickerSource)
    lazyPut(ContactSearch)
  },
  view: SelectContactsFromSearchPage,
})
