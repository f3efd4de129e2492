/*
 * Builds the shop's parts on one shared World, through which orders later reach the coupons and
 * members.
 */
import type { World } from '../World'
import { AfterSales } from './AfterSales'
import { Catalogue } from './Catalogue'
import { Coupons } from './Coupons'
import { Orders } from './Orders'
import { Payments } from './Payments'

/** The operator's shop: what it sells, for which price, and what was bought. */
export class Mall {
  readonly catalogue: Catalogue
  readonly coupons: Coupons
  readonly orders: Orders
  readonly payments: Payments
  readonly afterSales: AfterSales

  constructor(world: World) {
    this.catalogue = new Catalogue(world)
    // The catalogue must exist by now: the constructor of Coupons goes through its venues at once.
    this.coupons = new Coupons(world, this.catalogue.venues)
    this.orders = new Orders(world)
    this.payments = new Payments(world)
    this.afterSales = new AfterSales(world)
  }
}
