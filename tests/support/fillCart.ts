import type { KeptLine } from '@/api/records/shop/KeptCart'
import { changeDeviceCart } from '@/core/cart/changeDeviceCart'

/** Runs in a page before the application opens there: saves a cart where the application will find it. */
export const fillCart = (userId: string, lines: KeptLine[]) =>
  changeDeviceCart(userId, (cart) => {
    cart.lines = lines
    return true
  })

Object.assign(globalThis, { fillCart })
