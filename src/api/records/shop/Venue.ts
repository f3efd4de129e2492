import * as z from 'zod/mini'
import { flag, id, listOf, orNull, partOf, text, whole } from '../atoms'
import { PriceReduction } from '../order/PriceReduction'

/** An exhibition venue: the venue of a brand in which products are sold, for a time and with limits of its own. */
export const Venue = z.object({
  id,
  name: text,
  categoryId: id,
  /** Always on sale, whatever the times say. */
  forever: flag,
  /** In ms since 1970; an online time of 0 means none. */
  gmtStart: whole,
  gmtEnd: whole,
  onlineGmtStart: whole,
  onlineGmtEnd: whole,
  /** 1 on sale, 2 not yet, 3 and -3 between two windows, 4 over, -1 always on sale; as the server's clock has it. */
  venueStatus: orNull(z.int()),
  /** How many pieces one buyer may have; 0: any number. */
  exhibitionParkLimit: partOf(z.object({ exhibitionParkQuota: whole })),
  couponList: listOf(PriceReduction),
  fixedPriceList: listOf(PriceReduction),
})
export type Venue = z.infer<typeof Venue>
