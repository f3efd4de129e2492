import * as z from 'zod/mini'
import { id, listOf, orEmpty, text, whole } from '../atoms'
import { saleWindow } from '../shop/SaleWindow'

/** An exhibition venue with everything that its own page shows. */
export const VenueDetails = z.object({
  id,
  name: text,
  /** Its rules. */
  description: text,
  iconImageUrl: text,
  headImageUrl: text,
  ...saleWindow,
  /** A `SaleStatus`. */
  venueStatus: whole,
  couponActivityNames: text,
  fixedPriceActivityName: text,
  brandInfo: orEmpty(z.object({ name: text, description: text, logos: listOf(text) })),
})
export type VenueDetails = z.infer<typeof VenueDetails>
