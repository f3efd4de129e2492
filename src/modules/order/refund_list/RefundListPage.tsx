/*
 * Shows the user's refunds and returns as a long list in which each row leads to its detail page.
 * The controller's one paged list goes both to the frame, for paging, and to the loaded view, for
 * the content. A finished load without cases gives the empty state instead of a list.
 */
import { observer } from 'mobx-react-lite'
import type { AfterSalesCase } from '@/api/records/order/AfterSalesCase'
import { LoadedView } from '@/core/views/LoadedView'
import { PageFrame } from '@/design/page/PageFrame'
import { LongList } from '@/design/refresh/LongList'
import { EmptyState } from '@/design/state/EmptyState'
import { ListSkeleton } from '@/design/state/ListSkeleton'
import { definePage, nav } from '@/platform/navigation'
import { lazyPut, useController } from '@/platform/registry'
import { OrderListItem } from '../list/OrderListItem'
import { refundStatusLabels } from '../status/refundStatusLabels'
import { CaseLines } from '../views/CaseLines'
import { RefundListController } from './RefundListController'

const RefundListPage = observer(function RefundListPage() {
  const { list } = useController(RefundListController)
  return (
    <PageFrame title="售后/退款" padding={[0, 12, 12, 12]} paging={list}>
      <LoadedView of={list} waiting={<ListSkeleton rows={4} picture={80} />}>
        {(cases) =>
          cases.length > 0 ? (
            <LongList items={cases}>{(afs) => <CaseRow key={afs.id} afs={afs} />}</LongList>
          ) : (
            <EmptyState type="data" />
          )
        }
      </LoadedView>
    </PageFrame>
  )
})

/**
 * The status goes through refundStatusLabels, where UNKNOWN has an empty text. Each product line
 * of a case opens the same detail page, found by the case's id and not by the order's.
 */
const CaseRow = ({ afs: { id, orderId, orderNo, status, itemList } }: { afs: AfterSalesCase }) => (
  <OrderListItem orderNo={orderNo} status={refundStatusLabels[status]}>
    <CaseLines
      lines={itemList}
      times="*"
      onPress={() => nav.to('/order/refund_detail', { afsId: id, orderId })}
    />
  </OrderListItem>
)

export default definePage<'/order/refund_list'>({
  // No factory is needed, as this controller's constructor takes no arguments.
  bind: () => lazyPut(RefundListController),
  view: RefundListPage,
})
