import type { OrderState } from '@/api/records/order/OrderState'

/** Whether an order is paid: it neither waits for a payment nor was closed without one. */
export const isPaid = ({ status }: { status: OrderState }) =>
  status !== 'WAIT_FOR_PAY' && !status.endsWith('_CLOSE')
