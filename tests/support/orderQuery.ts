import type { OrderItem, OrderQuery } from '@/api/records/order/OrderQuery'

/** Asks what an order of these products costs, as the checkout does at first. */
export const orderQuery = (orderItemList: OrderItem[], addressId: string): OrderQuery => ({
  orderType: 'MALL',
  noCoupon: false,
  couponIds: [],
  integral: false,
  noRedPacket: false,
  redPacketId: 0,
  deliverType: 'LOGISTICS',
  addressId,
  orderItemList,
  sourceType: 101,
})
