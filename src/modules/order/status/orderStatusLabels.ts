import type { OrderState } from '@/api/records/order/OrderState'

/** The names of an order's statuses in lists. */
export const orderStatusLabels: Record<OrderState, string> = {
  WAIT_FOR_PAY: '待买家付款',
  WAIT_FOR_SEND: '待卖家发货',
  SHIPPED: '配送中',
  PARTIAL_DELIVERY: '部分发货',
  WAIT_FOR_PICKUP: '等待买家取货',
  WAIT_FOR_COMMENT: '等待评价',
  DEFAULT_COMMENT: '已完成',
  COMPLETE: '已完成',
  REFUNDED: '已退款',
  PART_REFUNDED: '部分退款',
  BUYER_PAY_TIMEOUT_CLOSE: '支付超时关闭',
  BUYER_CANCEL_CLOSE: '买家取消关闭',
  SELLER_CANCEL_CLOSE: '卖家取消关闭',
  EXCHANGE_SUCCESS_CLOSE: '换货成功关闭',
  EXCHANGE_CANCEL_CLOSE: '换货关闭',
  EXCHANGE_IN_PROGRESS: '换货重发',
  AFS: '售后中',
}
