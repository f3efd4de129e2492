import { deviceCarts } from '@/core/cart/deviceCarts'

/** For a page that the application has yet to open on: puts a cart where the application finds it. */
Object.assign(globalThis, { fillCart: deviceCarts.write })
