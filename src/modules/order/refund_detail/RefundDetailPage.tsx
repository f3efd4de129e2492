/*
 * Draws one refund or return from the controller's record and chooses both the body and the footer
 * by its status. While the status is WAIT_FOR_RETURN, the body is the return form and the footer
 * submits it; in other statuses the body shows the parcel, the negotiation, the case and the
 * seller contact. Pulling to refresh goes through the controller's load, which also fetches the
 * reasons if they are not there yet.
 */
import { observer } from 'mobx-react-lite'
import type { ReactNode } from 'react'
import type { AfterSalesCase, RefundStatus } from '@/api/records/order/AfterSalesCase'
import { LoadedView } from '@/core/views/LoadedView'
import { GradientButton } from '@/design/button/GradientButton'
import { Cards } from '@/design/form/Cards'
import { PageFrame } from '@/design/page/PageFrame'
import { ListSkeleton } from '@/design/state/ListSkeleton'
import { definePage } from '@/platform/navigation'
import { lazyPut, useController } from '@/platform/registry'
import { ContactSeller } from '../views/ContactSeller'
import { CaseCard } from './CaseCard'
import { CaseStatus } from './CaseStatus'
import { RefundDetailController } from './RefundDetailController'
import { ReturnForm } from './ReturnForm'
import { Negotiation, ReturnParcel } from './ReturnParcel'

/**
 * Rendering reads record.value for the footer, so observer is what redraws the button when the
 * controller loads the status again by itself.
 */
const RefundDetailPage = observer(function RefundDetailPage() {
  const controller = useController(RefundDetailController)
  return (
    <PageFrame
      title="退款详情"
      padding={[6, 12, 20, 12]}
      onRefresh={() => controller.load()}
      footer={controller.record.value && buttons[controller.record.value.status]?.(controller)}
    >
      <LoadedView of={controller.record} waiting={<ListSkeleton rows={3} picture={80} />}>
        {(afs) => (
          <Cards>
            <CaseStatus afs={afs} />
            {afs.status === 'WAIT_FOR_RETURN' ? <ReturnForm afs={afs} /> : <Case afs={afs} />}
          </Cards>
        )}
      </LoadedView>
    </PageFrame>
  )
})

const Case = ({ afs }: { afs: AfterSalesCase }) => (
  <>
    <ReturnParcel afs={afs} />
    <Negotiation orderId={afs.orderId} />
    <CaseCard afs={afs} />
    <ContactSeller />
  </>
)

type Button = (controller: RefundDetailController) => ReactNode

const cancel: Button = (controller) => (
  <GradientButton background="#eee" color="var(--color-label)" onPress={() => controller.cancel()}>
    撤销申请
  </GradientButton>
)
/**
 * A status without an entry, such as SUCCESS, gives undefined, and the optional call in the footer
 * then yields no button.
 */
const buttons: Partial<Record<RefundStatus, Button>> = {
  WAIT_FOR_BUSINESS_APPROVED: cancel,
  WAIT_FOR_BUSINESS_RECEIPT: cancel,
  // The button needs no disabled state: sendBack checks the company and the number first and
  // answers a gap with a toast.
  WAIT_FOR_RETURN: (controller) => (
    <GradientButton onPress={() => controller.sendBack()}>提交</GradientButton>
  ),
}

export default definePage<'/order/refund_detail'>({
  bind: ({ afsId }) => lazyPut(RefundDetailController, () => new RefundDetailController(afsId)),
  view: RefundDetailPage,
})
