import type { OrderedProduct } from '@/api/records/order/OrderedProduct'

/** Whether a line of an order is still the buyer's, on its way back, or given back. */
export type LineState = 'kept' | 'inCase' | 'refunded'

/** Each line has its own case. One that came to nothing leaves the line as it was. */
export function lineState({ afs }: Pick<OrderedProduct, 'afs'>): LineState {
  if (!afs || afs.status === 'CLOSE') return 'kept'
  return afs.status === 'SUCCESS' ? 'refunded' : 'inCase'
}

export const isKept = (line: Pick<OrderedProduct, 'afs'>) => lineState(line) === 'kept'
