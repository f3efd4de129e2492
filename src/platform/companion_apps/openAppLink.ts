import { settings } from '@/settings'
import { launcher } from '../opener/launcher'
import { aliPay } from './aliPay'

/**
 * Opens an address outside: the application on this phone that it belongs to takes it, or else the system. Answers
 * whether anything did.
 */
export async function openAppLink(address: string): Promise<boolean> {
  const aliPayLink = `${settings.companionUrl}/pay/app/alipay?`
  if (!address.startsWith(aliPayLink)) return launcher.open(address)
  if (!(await aliPay.isInstalled())) return false
  void aliPay.pay(address.slice(aliPayLink.length))
  return true
}
