import { deviceCarts } from '@/core/cart/deviceCarts'

/** Runs in a page before the application opens there: saves a cart where the application will find it. */
Object.assign(globalThis, { fillCart: deviceCarts.write })
