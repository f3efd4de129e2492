import type { PaymentData } from '@/api/records/order/Payment'
import { toast } from '@/design/overlay/feedback'
import { nav } from '@/platform/navigation'
import { untilCallEnds } from '../payment/untilCallEnds'
import { CashierPage } from './CashierPage'
import { PayLoadingPage } from './PayLoadingPage'

const WELCOME_MS = 1800
const ADDRESS_KEYS = ['counter_url', 'counterUrl', 'pay_url', 'payUrl']

/**
 * Opens the page of the payment company. What the user does there isn't told to the application, so the answer is
 * always `unknown`, and the server has to be asked.
 */
export async function payAtCashier(params: PaymentData['params']): Promise<'unknown'> {
  const address = String(ADDRESS_KEYS.map((key) => params?.[key]).find((value) => value != null) ?? '')
  if (/^https?:/i.test(address)) {
    await untilCallEnds()
    const closed = nav.show((close) => <CashierPage address={address} onClose={close} />, {
      kind: 'screen',
    })
    // The payment page loads behind the greeting.
    void nav.show(() => <PayLoadingPage />, { kind: 'screen' })
    const welcome = nav.top!
    setTimeout(() => welcome.close(), WELCOME_MS)
    await closed
  } else {
    toast('收银台地址为空')
  }
  return 'unknown'
}
