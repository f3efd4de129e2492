import { Apis } from '@/api/Apis'
import type { CallOptions } from '@/api/Http'
import { HttpFailure } from '@/api/HttpFailure'
import type { OrderDetail } from '@/api/records/order/OrderDetail'
import { toast } from '@/design/overlay/feedback'
import { whileLoading } from '@/design/overlay/whileLoading'
import { orderChanges } from '../orderChanges'

/** On a silent network the first request has taken a minute already. */
const LOOK_FOR_MS = 10_000

interface Sending<T> {
  orderId: string
  send: (options: CallOptions) => Promise<T>
  /** What `send` would have answered, where the order shows that it has been done. */
  find: (order: OrderDetail, failure: HttpFailure) => T | undefined | false
  /** Those of the order list that look different afterwards. */
  tabs: number[]
}

/**
 * Sends what an order takes only once. When it fails the order is asked: the answer may have got lost, then or at an earlier
 * try, or another phone was faster.
 */
export async function sendOnce<T>({ tabs, ...sending }: Sending<T>): Promise<T> {
  // The page takes no taps until it is clear whether the order has changed.
  return whileLoading(() => sendOrFind(sending)).finally(() => orderChanges.tell(...tabs))
}

async function sendOrFind<T>({ orderId, send, find }: Omit<Sending<T>, 'tabs'>): Promise<T> {
  try {
    return await send({ quiet: true })
  } catch (failure) {
    if (!(failure instanceof HttpFailure)) throw failure
    const signal = AbortSignal.timeout(LOOK_FOR_MS)
    const order = await Apis.orderInfoDetails({ id: orderId }, { quiet: true, signal }).catch(() => null)
    const found = order && find(order, failure)
    if (found) return found
    toast(failure.message)
    throw failure
  }
}
