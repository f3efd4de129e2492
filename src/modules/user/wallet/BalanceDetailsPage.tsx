/*
 * Shows the changes of the balance as a list that grows page by page. `records` goes to two
 * places: `PageFrame` uses it for the paging, and `LoadedView` draws its items or, while there are
 * none yet, the skeleton.
 */
import { observer } from 'mobx-react-lite'
import { LoadedView } from '@/core/views/LoadedView'
import { Card } from '@/design/form/Card'
import { PageFrame } from '@/design/page/PageFrame'
import { Skeleton } from '@/design/state/Skeleton'
import { definePage } from '@/platform/navigation'
import { lazyPut, useController } from '@/platform/registry'
import { BalanceDetailsController } from './BalanceDetailsController'
import { BalanceRecords } from './BalanceRecords'

const BalanceDetailsPage = observer(function BalanceDetailsPage() {
  const { records } = useController(BalanceDetailsController)
  return (
    <PageFrame title="余额明细" padding={[5, 15, 0, 15]} paging={records}>
      <LoadedView of={records} waiting={<Skeleton height={600} radius={12} />}>
        {(items) => (
          <Card>
            <BalanceRecords of={items} />
          </Card>
        )}
      </LoadedView>
    </PageFrame>
  )
})

/**
 * The controller's `onInit` requests the first page, so the view itself starts no loading.
 */
export default definePage({ bind: () => lazyPut(BalanceDetailsController), view: BalanceDetailsPage })
