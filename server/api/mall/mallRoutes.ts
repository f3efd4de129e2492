/*
 * Gathers the routes of the mall's areas into one flat list; routes added to an area's own list
 * are included without a change here.
 */
import { afterSalesRoutes } from './afterSalesRoutes'
import { cartRoutes } from './cartRoutes'
import { checkoutRoutes } from './checkoutRoutes'
import { homeRoutes } from './homeRoutes'
import { orderRoutes } from './orderRoutes'
import { paymentRoutes } from './paymentRoutes'
import { productRoutes } from './productRoutes'

export const mallRoutes = [
  ...homeRoutes,
  ...productRoutes,
  ...cartRoutes,
  ...checkoutRoutes,
  ...paymentRoutes,
  ...orderRoutes,
  ...afterSalesRoutes,
]
