/*
 * Shows the user's groups under two tabs, their own and the others, and opens a group's chat when
 * its row is pressed. The selected tab lives in the controller's `index`: the tab line and the
 * pager both read it and change it through one callback, which keeps them in step. Both tabs draw
 * on the one record `groups`, so loading, refreshing and failing concern them together.
 */
import { observer } from 'mobx-react-lite'
import { AppBar } from '@/design/bar/AppBar'
import { PageFrame } from '@/design/page/PageFrame'
import { Pager } from '@/design/pager/Pager'
import { LongList } from '@/design/refresh/LongList'
import { RefreshView } from '@/design/refresh/RefreshView'
import { EmptyState } from '@/design/state/EmptyState'
import { fill } from '@/design/strings/fill'
import { imTexts } from '@/design/strings/imTexts'
import { GroupListController } from '@/modules/im/records/groups/GroupListController'
import { ContactRow } from '@/modules/im/views/ContactRow'
import { NotHereYet } from '@/modules/im/views/NotHereYet'
import type { GroupInfo } from '@/platform/im_engine/records'
import { definePage } from '@/platform/navigation'
import { lazyPut, useController } from '@/platform/registry'
import styles from './GroupListPage.module.css'
import { LineTabs } from './LineTabs'

const GroupListPage = observer(function GroupListPage() {
  const controller = useController(GroupListController)
  const switchTab = (index: number) => {
    controller.index = index
  }
  // The order counts: index 0 must be the user's own groups, because the pager derives `isOwn`
  // from it, and its count of 2 must match these labels.
  const labels = [imTexts.iCreatedGroup, imTexts.iJoinedGroup]
  const tabs = <LineTabs labels={labels} index={controller.index} onTabChanged={switchTab} />
  return (
    <PageFrame
      appBar={<AppBar title={imTexts.myGroup} background="#fff" bottom={tabs} />}
      background="var(--im-page)"
      padding={0}
    >
      <Pager keeps count={2} index={controller.index} onChange={switchTab}>
        {(index) => (
          <RefreshView paging={controller.groups} look="messaging">
            <Groups isOwn={index === 0} />
          </RefreshView>
        )}
      </Pager>
    </PageFrame>
  )
})

const Groups = observer(function Groups({ isOwn }: { isOwn: boolean }) {
  const controller = useController(GroupListController)
  const groups = isOwn ? controller.ownGroups : controller.otherGroups
  const { value, failure } = controller.groups
  // A failure matters only while there is no value. Without either, this returns false and the tab
  // stays blank until an answer comes.
  if (value === null) return failure !== null && <NotHereYet onRetry={() => controller.groups.reload()} />
  if (!groups.length) return <EmptyState type="data" />
  return (
    <LongList items={groups}>
      {(group) => <Group key={group.groupID} group={group} onPress={() => controller.toGroupChat(group)} />}
    </LongList>
  )
})

/**
 * `ContactRow` takes a person, so the group's ID and name fill the fields of a user.
 */
const Group = ({ group, onPress }: { group: GroupInfo; onPress: () => void }) => (
  <ContactRow
    person={{ userID: group.groupID, nickname: group.groupName, faceURL: group.faceURL }}
    isGroup
    label={
      <>
        <b className={styles.name}>{group.groupName}</b>
        <small className={styles.count}>{fill(imTexts.nPerson, group.memberCount)}</small>
      </>
    }
    onPress={onPress}
  />
)

export default definePage({ bind: () => lazyPut(GroupListController), view: GroupListPage })
