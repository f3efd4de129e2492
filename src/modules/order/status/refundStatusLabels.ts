import type { RefundStatus } from '@/api/records/order/AfterSalesCase'

/** The names of a refund's or return's statuses in lists. */
export const refundStatusLabels: Record<RefundStatus, string> = {
  WAIT_FOR_BUSINESS_APPROVED: '待商家审核',
  WAIT_FOR_RETURN: '待退货',
  WAIT_FOR_BUSINESS_RECEIPT: '待商家确认收货',
  WAIT_FOR_SEND: '待发货',
  SHIPPED: '配送中',
  WAIT_FOR_PICKUP: '待提货',
  WAIT_FOR_RETURN_USER: '用户待退货',
  SUCCESS: '成功',
  CLOSE: '关闭',
  UNKNOWN: '',
}
