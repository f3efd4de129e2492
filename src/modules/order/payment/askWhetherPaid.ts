import { Apis } from '@/api/Apis'
import { whileLoading } from '@/design/overlay/whileLoading'
import { account } from '@/platform/registry'
import { pause } from '@/platform/time/pause'
import type { PaymentResult } from './PaymentResult'

const TRIES = 5
const PAUSE_MS = 1500

/** Nothing will be paid under such a number any more. */
const OVER = ['CLOSED', 'NOT_FOUND', 'INVALID_TRADE_NO']

/**
 * Asks the server what became of a payment of `person`. It hears of it from the payment's provider, often a few seconds
 * late. When his login has ended since he began to pay, the login page that is open by then isn't kept waiting.
 */
export async function askWhetherPaid(tradeNo: string, person: string): Promise<PaymentResult> {
  if (account.person !== person) return 'unknown'
  return whileLoading(() => ask(tradeNo, person), { text: '支付结果确认中...' })
}

async function ask(tradeNo: string, person: string): Promise<PaymentResult> {
  let result: PaymentResult = 'unknown'
  for (let tried = 0; tried < TRIES; tried++) {
    if (tried) await pause(PAUSE_MS)
    try {
      const { paid, status } = await Apis.paymentInfoQuery({ tradeNo }, { quiet: true })
      if (paid) return 'paid'
      if (OVER.includes(status)) return 'failed'
      result = 'failed'
    } catch (error) {
      console.warn(`Asking for a payment: ${error}`)
      result = 'unknown'
    }
    if (account.person !== person) return 'unknown'
  }
  return result
}
