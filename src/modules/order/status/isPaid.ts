import type { OrderState } from '@/api/records/order/OrderState'

/** An order that waits for no payment and hasn't closed. */
export const isPaid = ({ status }: { status: OrderState }) =>
  status !== 'WAIT_FOR_PAY' && !status.endsWith('_CLOSE')
