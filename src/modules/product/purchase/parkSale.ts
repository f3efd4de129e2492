import type { Venue } from '@/api/records/shop/Venue'
import { getExhibitionParkStatus } from '@/modules/product/purchase/getExhibitionParkStatus'

/** Whether the products of an exhibition park can be ordered at this moment. */
export const isParkOpen = (park: Venue, now = Date.now()) =>
  Math.abs(getExhibitionParkStatus(park, now)) === 1

/** From when on they can be ordered, in ms. */
export const saleStart = (park: Venue) => park.onlineGmtStart || park.gmtStart
