import * as z from 'zod/mini'
import { flag, id, listOf, orEmpty, text, whole, wholeAmount } from '../atoms'
import { PriceReduction } from '../order/PriceReduction'
import { saleWindow } from './SaleWindow'

/** An exhibition venue: the venue of a brand in which products are sold, for a time and with limits of its own. */
export const Venue = z.object({
  id,
  name: text,
  categoryId: id,
  /** True if the venue is always on sale, whatever its times say. */
  forever: flag,
  ...saleWindow,
  /** A `SaleStatus`, as the server's clock has it. */
  venueStatus: wholeAmount,
  /** How many pieces one buyer may have; 0: any number. */
  exhibitionParkLimit: orEmpty(z.object({ exhibitionParkQuota: whole })),
  couponList: listOf(PriceReduction),
  fixedPriceList: listOf(PriceReduction),
})
export type Venue = z.infer<typeof Venue>
