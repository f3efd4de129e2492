import * as z from 'zod/mini'
import { jsonOf, listOf } from '@/api/records/atoms'
import { KeptCart, type KeptLine } from '@/api/records/shop/KeptCart'
import { preferences } from '@/platform/preferences/preferences'
import { secureStore } from '@/platform/secure_store/secureStore'
import { Turns } from '@/platform/state/Turns'

const KEY = 'shopping_cart_param_list'
/** Where earlier versions kept the paid orders of everybody on this device. */
const FORMER_PAID_ORDERS = 'orders_out_of_cart'
const Carts = jsonOf(z.object({ [KEY]: listOf(KeptCart) }))
/** All carts lie in one record, so only one of them changes at a time. */
const turns = new Turns()

export interface CartContent {
  lines: KeptLine[]
  /** The numbers of the paid orders whose pieces have left the cart, newest first. */
  paidOrders: string[]
}

/**
 * Carries out `edit` on the cart that this device keeps for a user, and answers what is in it then. The cart is written
 * if `edit` answers true. It stays when its owner signs out.
 */
export const changeDeviceCart = (
  userId: string,
  edit: (cart: CartContent) => boolean,
): Promise<CartContent> =>
  turns.take(async () => {
    const carts = await readAll()
    const at = carts.findLastIndex((cart) => cart.userId === userId)
    const { initCartOrderParamList: lines = [], paidOrders = null } = carts[at] ?? {}
    const cart = { lines, paidOrders: paidOrders ?? preferences.get<string[]>(FORMER_PAID_ORDERS) ?? [] }
    if (edit(cart)) {
      carts.splice(at < 0 ? carts.length : at, 1, {
        userId,
        initCartOrderParamList: cart.lines,
        skuTotalCount: cart.lines.reduce((sum, { quantity }) => sum + quantity, 0),
        paidOrders: cart.paidOrders,
      })
      await secureStore.write({ [KEY]: JSON.stringify({ [KEY]: carts }) })
    }
    return cart
  })

async function readAll(): Promise<KeptCart[]> {
  const text = await secureStore.read(KEY)
  if (!text) return []
  const carts = Carts.safeParse(text)
  if (carts.success) return carts.data[KEY]
  console.warn('The stored carts can’t be read:', carts.error)
  return []
}
