import { Apis } from '@/api/Apis'
import { whileLoading } from '@/design/overlay/whileLoading'
import { account } from '@/platform/registry'
import { pause } from '@/platform/time/pause'
import type { PaymentResult } from './PaymentResult'

const TRIES = 5
const PAUSE_MS = 1500

/** The states in which a payment can't succeed any more. */
const OVER = ['CLOSED', 'NOT_FOUND', 'INVALID_TRADE_NO']

/**
 * Asks the server for the result of a payment. The payment company often tells the server a few seconds late, so it is
 * asked several times. `person` is the user who has paid. If they are signed out meanwhile, the questions end, so that
 * the login page isn't blocked.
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
