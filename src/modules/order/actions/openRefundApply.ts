import { AfsVO } from '@/api/records/order/AfsVO'
import type { OrderListVO } from '@/api/records/order/OrderListVO'
import { nav } from '@/platform/navigation'

/** Opens the application for giving back lines of an order, all as a rule. Without a `type` the buyer chooses there. */
export const openRefundApply = (
  { id, itemList }: Pick<OrderListVO, 'id' | 'itemList'>,
  type: 'REFUND' | '' = '',
) => nav.to('/order/refund_apply', { model: AfsVO.parse({ orderId: id, type, itemList }) })
