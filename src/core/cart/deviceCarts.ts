import * as z from 'zod/mini'
import { jsonOf, listOf } from '@/api/records/atoms'
import { KeptCart, type KeptLine } from '@/api/records/shop/KeptCart'
import { secureStore } from '@/platform/secure_store/secureStore'
import { Turns } from '@/platform/state/Turns'

const KEY = 'shopping_cart_param_list'
const Carts = jsonOf(z.object({ [KEY]: listOf(KeptCart) }))
/**
 * Reads and writes run one after the other: a read sees every earlier write, and of several quick writes the last one
 * stays.
 */
const turns = new Turns()

/** The carts of all users of this device. They stay when their owners sign out. */
export const deviceCarts = {
  read: (userId: string): Promise<KeptLine[]> =>
    turns.take(async () => {
      const own = (await readAll()).findLast((cart) => cart.userId === userId)
      return own?.initCartOrderParamList ?? []
    }),

  write: (userId: string, lines: KeptLine[]): Promise<void> =>
    turns.take(async () => {
      const carts = await readAll()
      const at = carts.findIndex((cart) => cart.userId === userId)
      const skuTotalCount = lines.reduce((sum, { quantity }) => sum + quantity, 0)
      carts.splice(at < 0 ? carts.length : at, 1, { userId, initCartOrderParamList: lines, skuTotalCount })
      await secureStore.write({ [KEY]: JSON.stringify({ [KEY]: carts }) })
    }),
}

async function readAll(): Promise<KeptCart[]> {
  const text = await secureStore.read(KEY)
  if (!text) return []
  const carts = Carts.safeParse(text)
  if (carts.success) return carts.data[KEY]
  console.warn('The stored carts can’t be read:', carts.error)
  return []
}
