import { toast } from '@/design/overlay/feedback'
import { whileLoading } from '@/design/overlay/whileLoading'
import { find } from '@/platform/registry'
import { createOrder } from './createOrder'
import type { PaymentResult } from './PaymentResult'
import { PaymentService } from './PaymentService'

/**
 * Pays for orders that have been made before, by their numbers, through the channel chosen in the
 * `PaymentChoice`. The user has been told whatever needs words; whoever shows the orders loads them anew.
 */
export async function payAgain(orderNoList: string[], zeroPayable: boolean): Promise<PaymentResult> {
  const payment = find(PaymentService)
  if (!payment.channelGuardPassed(zeroPayable)) return 'cancelled'
  const orderNos = [...new Set(orderNoList)]
  const { tradeNo, state, message } = await whileLoading(() => createOrder(orderNos, true))
  if (state === 'soldOut') {
    toast(message)
    return 'failed'
  }
  // Also when opening it anew has failed: the order is there, and the payment tells what is wrong with it.
  return payment.pay(tradeNo, zeroPayable)
}
