import { Apis } from '@/api/Apis'
import { pause } from '@/platform/time/pause'

const QUERIES = 11
const PAUSE_MS = 3000

/** The result of making an order. */
interface CreatedOrder {
  /** The number with which the order is paid. */
  tradeNo: string
  state: 'ready' | 'soldOut' | 'failed'
  /** The reason if the order wasn't made. */
  message: string
}

const states: Record<number, CreatedOrder['state']> = { [-1]: 'soldOut', 2: 'failed' }

/**
 * Makes the orders that the server has priced under these numbers. With `rePay` they exist already and are opened for
 * another payment. The server needs some time. If it never tells the result, the order counts as ready, and the payment
 * shows whether it is.
 */
export async function createOrder(orderNoList: string[], rePay: boolean): Promise<CreatedOrder> {
  const tradeNo = await Apis.orderInfoCreate({ orderNoList, rePay })
  for (let asked = 0; asked < QUERIES; asked++) {
    if (asked) await pause(PAUSE_MS)
    const { data, message } = await Apis.orderInfoCreateResult({ tradeNo }, { quiet: true }).catch(
      (error) => {
        console.warn(`Asking for an order: ${error}`)
        return { data: 1, message: '' }
      },
    )
    if (data === 0) continue
    const state = states[data] ?? 'ready'
    return { tradeNo, state, message: state === 'soldOut' ? '商品已售罄!' : message }
  }
  return { tradeNo, state: 'ready', message: '' }
}
