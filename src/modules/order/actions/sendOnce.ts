import { Apis } from '@/api/Apis'
import type { CallOptions } from '@/api/Http'
import { HttpFailure } from '@/api/HttpFailure'
import type { OrderDetail } from '@/api/records/order/OrderDetail'
import { toast } from '@/design/overlay/feedback'
import { whileLoading } from '@/design/overlay/whileLoading'
import { orderChanges } from '../orderChanges'

/** Short, because on a silent network the request before it has taken a minute already. */
const LOOK_FOR_MS = 10_000

interface Sending<T> {
  orderId: string
  send: (options: CallOptions) => Promise<T>
  /**
   * Looks in the order for the result of an earlier `send`. Answers what `send` would have answered, or nothing if it
   * wasn't done.
   */
  find: (order: OrderDetail, failure: HttpFailure) => T | undefined | false
  /** The tabs of the order list that have to load again afterwards: see `orderChanges`. */
  tabs: number[]
}

/**
 * Sends a request that an order accepts only once, such as an evaluation. If it fails, the order itself is checked: an
 * earlier request may have arrived although its answer was lost, or the user has done it on another phone.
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
