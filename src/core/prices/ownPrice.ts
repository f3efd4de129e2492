import { find } from '@/platform/registry'
import { LoginSession } from '../session/LoginSession'

/**
 * What the user pays for a product, and whether that is the member price. Servers leave a price out, or send 0, where
 * there is none of its kind.
 */
export function ownPrice(price: number | null, memberPrice: number | null) {
  const { isMember } = find(LoginSession)
  const regular = price || memberPrice || 0
  return isMember && memberPrice && memberPrice < regular
    ? { amount: memberPrice, isMemberPrice: true }
    : { amount: regular, isMemberPrice: false }
}
