import { observer } from 'mobx-react-lite'
import { useRef } from 'react'
import { FailedView } from '@/core/views/FailedView'
import { AppBar } from '@/design/bar/AppBar'
import { PageFrame } from '@/design/page/PageFrame'
import { LongList } from '@/design/refresh/LongList'
import { imTexts } from '@/design/strings/imTexts'
import { TagLabel } from '@/design/tag/TagLabel'
import { FriendListController } from '@/modules/im/records/people/FriendListController'
import { ChosenStrip } from '@/modules/im/views/ChosenStrip'
import { NotHereYet } from '@/modules/im/views/NotHereYet'
import { definePage } from '@/platform/navigation'
import { lazyPut, useController } from '@/platform/registry'
import { ChoiceRow } from './ChoiceRow'
import { SelectContactsController } from './SelectContactsController'
import styles from './SelectContactsPage.module.css'

const SelectContactsPage = observer(function SelectContactsPage() {
  const controller = useController(SelectContactsController)
  const list = useRef<HTMLDivElement>(null)
  const { purpose, checkedList, members } = controller
  const confirm = (
    <TagLabel
      background="var(--color-brand)"
      color="#fff"
      className={styles.confirm}
      onPress={() => controller.confirm()}
    >
      {purpose.button(checkedList.length)}
    </TagLabel>
  )
  return (
    <PageFrame
      appBar={
        <AppBar
          title={purpose.title}
          actions={confirm}
          bottom={
            checkedList.length > 0 && (
              <ChosenStrip
                list={list}
                chosen={checkedList.map((row) => ({ ...row, key: row.userID }))}
                onRemove={(at) => controller.onTap(checkedList[at]!)}
              />
            )
          }
        />
      }
      padding={0}
      scrollerRef={list}
    >
      <h2 className={styles.friends}>{imTexts.myFriend}</h2>
      {controller.isKnown === false && <NotHereYet />}
      {members && members.failure !== null && <FailedView onRetry={() => members.reload()} />}
      <LongList items={controller.rows}>
        {(row) => <ChoiceRow key={row.userID} picker={controller} choice={row} />}
      </LongList>
    </PageFrame>
  )
})

export default definePage<'/select_contacts'>({
  bind: (args) => {
    lazyPut(FriendListController)
    lazyPut(SelectContactsController, () => new SelectContactsController(args))
  },
  view: SelectContactsPage,
})
