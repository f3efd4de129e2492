import type { Venue } from '@/api/records/shop/Venue'
import { saleStatusOf } from '@/modules/product/purchase/saleStatusOf'

/** Whether the products of an exhibition venue can be ordered at this moment. */
export const isVenueOpen = (venue: Venue, now = Date.now()) => Math.abs(saleStatusOf(venue, now)) === 1

/** From when on they can be ordered, in ms. */
export const saleStart = (venue: Venue) => venue.onlineGmtStart || venue.gmtStart
