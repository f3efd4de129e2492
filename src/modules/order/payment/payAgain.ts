import { toast } from '@/design/overlay/feedback'
import { whileLoading } from '@/design/overlay/whileLoading'
import { find } from '@/platform/registry'
import { createOrder } from './createOrder'
import type { PaymentResult } from './PaymentResult'
import { Payments } from './Payments'

/**
 * Pays for existing orders, with the channel chosen in the `PaymentChoice`. The user has already been told about
 * problems. The caller has to load the orders again afterwards.
 */
export async function payAgain(orderNoList: string[], zeroPayable: boolean): Promise<PaymentResult> {
  const payments = find(Payments)
  if (!payments.mayBegin(zeroPayable)) return 'cancelled'
  const orderNos = [...new Set(orderNoList)]
  const { tradeNo, state, message } = await whileLoading(() => createOrder(orderNos, true))
  if (state === 'soldOut') {
    toast(message)
    return 'failed'
  }
  // Also if `state` is `failed`: the order exists, and the payment tells what is wrong with it.
  return payments.pay(tradeNo, zeroPayable)
}
