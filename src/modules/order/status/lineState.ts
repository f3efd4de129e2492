import type { OrderedProduct } from '@/api/records/order/OrderedProduct'

/** Whether the buyer keeps a line of an order, has asked for a refund, or has been refunded. */
type LineState = 'kept' | 'inCase' | 'refunded'

/** The state of a line. A refund that was closed without a result doesn't count. */
export function lineState({ afs }: Pick<OrderedProduct, 'afs'>): LineState {
  if (!afs || afs.status === 'CLOSE') return 'kept'
  return afs.status === 'SUCCESS' ? 'refunded' : 'inCase'
}

export const isKept = (line: Pick<OrderedProduct, 'afs'>) => lineState(line) === 'kept'
