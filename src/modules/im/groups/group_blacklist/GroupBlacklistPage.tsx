import { observer } from 'mobx-react-lite'
import { LoadedView } from '@/core/views/LoadedView'
import { definePage } from '@/platform/navigation'
import { lazyPut, useController } from '@/platform/registry'
import { PageFrame } from '@/x_app_design/page/PageFrame'
import { ListSkeleton } from '@/x_app_design/state/ListSkeleton'
import { BlockedPeople } from '../../contacts/blacklist/BlockedPeople'
import { GroupBlacklistLogic } from './GroupBlacklistLogic'

const GroupBlacklistPage = observer(function GroupBlacklistPage() {
  const logic = useController(GroupBlacklistLogic)
  return (
    <PageFrame title="群黑名单" padding={0} paging={logic.blacklist} look="messaging">
      <LoadedView of={logic.blacklist} waiting={<ListSkeleton />}>
        {(people) => (
          <BlockedPeople
            people={people}
            emptyText="暂无黑名单成员"
            onRemove={(blocked) => logic.removeFromBlacklist(blocked)}
          />
        )}
      </LoadedView>
    </PageFrame>
  )
})

export default definePage<'/group_blacklist'>({
  bind: (args) => lazyPut(GroupBlacklistLogic, () => new GroupBlacklistLogic(args)),
  view: GroupBlacklistPage,
})
