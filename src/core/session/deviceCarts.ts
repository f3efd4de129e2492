import * as z from 'zod/mini'
import { listOf } from '@/api/records/atoms'
import { ShoppingCartVO } from '@/api/records/shop/ShoppingCartVO'
import { secureStore } from '@/platform/secure_store/secureStore'
import { Turns } from '@/platform/state/Turns'

const KEY = 'shopping_cart_param_list'
const writes = new Turns()
const Carts = z.object({ [KEY]: listOf(ShoppingCartVO) })

/** The carts of everybody who has used this device. They stay when their owners sign out. */
export const deviceCarts = {
  async read(userId: string): Promise<ShoppingCartVO> {
    const carts = await readAll()
    return carts.findLast((cart) => cart.userId === userId) ?? emptyCart(userId)
  },

  /** Quick taps write one after the other: the last one holds. */
  write: (cart: ShoppingCartVO) =>
    writes.take(async () => {
      const carts = await readAll()
      const at = carts.findIndex(({ userId }) => userId === cart.userId)
      carts.splice(at < 0 ? carts.length : at, 1, cart)
      await secureStore.write({ [KEY]: JSON.stringify({ [KEY]: carts }) })
    }),
}

export const emptyCart = (userId = ''): ShoppingCartVO => ({
  userId,
  initCartOrderParamList: [],
  skuTotalCount: 0,
})

async function readAll(): Promise<ShoppingCartVO[]> {
  const text = await secureStore.read(KEY)
  return text ? z.parse(Carts, JSON.parse(text))[KEY] : []
}
