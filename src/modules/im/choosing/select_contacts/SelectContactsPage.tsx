import { observer } from 'mobx-react-lite'
import { useRef } from 'react'
import type { SelectContactsArgs } from '@/core/messaging/SelectContacts'
import { AppBar } from '@/design/bar/AppBar'
import { PageFrame } from '@/design/page/PageFrame'
import { LongList } from '@/design/refresh/LongList'
import { imTexts } from '@/design/strings/imTexts'
import { TagLabel } from '@/design/tag/TagLabel'
import { FriendListController } from '@/modules/im/records/people/FriendListController'
import { ChosenStrip } from '@/modules/im/views/ChosenStrip'
import { definePage } from '@/platform/navigation'
import { lazyPut, useController } from '@/platform/registry'
import { ChoiceRow } from './ChoiceRow'
import { SelectContactsController } from './SelectContactsController'
import styles from './SelectContactsPage.module.css'

/** The page's title and the text of its button. */
const texts = (count: number): Record<SelectContactsArgs['action'], [title: string, button: string]> => ({
  createGroup: ['创建群聊', `完成(${count})`],
  addMember: ['选择成员', '确定'],
  remove: ['移出成员', '移除'],
})

const SelectContactsPage = observer(function SelectContactsPage() {
  const controller = useController(SelectContactsController)
  const list = useRef<HTMLDivElement>(null)
  const count = controller.checkedList.length
  const [title, button] = texts(count)[controller.action]
  const confirm = (
    <TagLabel
      background="var(--color-brand)"
      color="#fff"
      className={styles.confirm}
      onPress={() => controller.confirm()}
    >
      {button}
    </TagLabel>
  )
  return (
    <PageFrame
      appBar={
        <AppBar
          title={title}
          actions={confirm}
          bottom={
            count > 0 && (
              <ChosenStrip
                list={list}
                chosen={controller.checkedList.map((row) => ({ ...row, key: row.userID }))}
                onRemove={(at) => controller.onTap(controller.checkedList[at]!)}
              />
            )
          }
        />
      }
      padding={0}
      scrollerRef={list}
    >
      <h2 className={styles.friends}>{imTexts.myFriend}</h2>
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
