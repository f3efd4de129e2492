/*
 * Joins the route lists of the mall's areas into one flat list. A new area is served through
 * `mallRoutes` only once it is spread here too.
 */
import { mallAfterSalesRoutes } from './mallAfterSales'
import { mallCartRoutes } from './mallCart'
import { mallCheckoutRoutes } from './mallCheckout'
import { mallHomeRoutes } from './mallHome'
import { mallOrderRoutes } from './mallOrders'
import { mallPaymentRoutes } from './mallPayments'
import { mallProductRoutes } from './mallProducts'

export const mallRoutes = [
  ...mallHomeRoutes,
  ...mallProductRoutes,
  ...mallCartRoutes,
  ...mallCheckoutRoutes,
  ...mallPaymentRoutes,
  ...mallOrderRoutes,
  ...mallAfterSalesRoutes,
]
