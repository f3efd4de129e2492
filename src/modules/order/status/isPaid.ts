import type { OrderStatusEnum } from '@/api/records/order/OrderStatusEnum'

/** An order that waits for no payment and hasn't closed. */
export const isPaid = ({ status }: { status: OrderStatusEnum }) =>
  status !== 'WAIT_FOR_PAY' && !status.endsWith('_CLOSE')
