import { UserInfoService } from '@/core/session/UserInfoService'
import { find } from '@/platform/registry'
import { type CartKey, findLine } from './cartLines'

/** What has been paid for leaves the cart, as far as it was ticked there. */
export async function clearCart(paid: CartKey[]) {
  const session = find(UserInfoService)
  const lines = session.cart.initCartOrderParamList
  const isPaid = new Set(paid.map((key) => findLine(lines, key)).filter((line) => line?.selected))
  if (!isPaid.size) return
  session.cart.initCartOrderParamList = lines.filter((line) => !isPaid.has(line))
  await session.writeUserShoppingCart()
}
