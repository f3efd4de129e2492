import type { World } from '../World'
import { Catalogue } from './Catalogue'
import { Coupons } from './Coupons'

export class Mall {
  readonly catalogue: Catalogue
  readonly coupons: Coupons

  constructor(world: World) {
    this.catalogue = new Catalogue(world)
    this.coupons = new Coupons(world, this.catalogue.parks)
  }
}
