import { Apis } from '@/api/Apis'
import { pause } from '@/platform/time/pause'

const QUERIES = 11
const PAUSE_MS = 3000

/** What became of making an order. */
interface CreatedOrder {
  /** Pays it. */
  tradeNo: string
  state: 'ready' | 'soldOut' | 'failed'
  /** Why it wasn't made. */
  message: string
}

const states: Record<number, CreatedOrder['state']> = { [-1]: 'soldOut', 2: 'failed' }

/**
 * Has the server make the orders that it has priced under these numbers, or with `rePay` opens those anew that are
 * there already. It takes its time: where no word comes, the payment tells whether there is something to pay.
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
