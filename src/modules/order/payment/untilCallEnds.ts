import { when } from 'mobx'
import { nav } from '@/platform/navigation'
import { account } from '@/platform/registry'

/**
 * For whatever opens over the page that pays. If the user has taken a call meanwhile, it would lie over that, and close
 * with it in the middle of the payment.
 */
export async function untilCallEnds() {
  const { person } = account
  await when(() => nav.topPage?.name !== '/call')
  if (account.person !== person) throw new Error('Whoever wanted to pay has left')
}
