/*
 * Shows the people a group has blocked and takes one off the list when their row asks for it. The
 * controller's one `blacklist` record serves both the frame, for paging, and the loaded view,
 * whose people go to the list.
 */
import { observer } from 'mobx-react-lite'
import { LoadedView } from '@/core/views/LoadedView'
import { PageFrame } from '@/design/page/PageFrame'
import { ListSkeleton } from '@/design/state/ListSkeleton'
import { BlockedPeople } from '@/modules/im/views/BlockedPeople'
import { definePage } from '@/platform/navigation'
import { lazyPut, useController } from '@/platform/registry'
import { GroupBlacklistController } from './GroupBlacklistController'

const GroupBlacklistPage = observer(function GroupBlacklistPage() {
  const controller = useController(GroupBlacklistController)
  return (
    <PageFrame title="群黑名单" padding={0} paging={controller.blacklist} look="messaging">
      <LoadedView of={controller.blacklist} waiting={<ListSkeleton />}>
        {(people) => (
          <BlockedPeople
            people={people}
            emptyText="暂无黑名单成员"
            onRemove={(blocked) => controller.removeFromBlacklist(blocked)}
          />
        )}
      </LoadedView>
    </PageFrame>
  )
})

export default definePage<'/group_blacklist'>({
  // The controller's constructor needs the route's arguments, so a factory is given along with the
  // class.
  bind: (args) => lazyPut(GroupBlacklistController, () => new GroupBlacklistController(args)),
  view: GroupBlacklistPage,
})
