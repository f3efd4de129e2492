import * as z from 'zod/mini'
import { listOf, text } from '../atoms'

/** One thing that happened to a parcel; its time as it is shown. */
const ParcelEvent = z.object({ ftime: text, context: text, status: text })
export type ParcelEvent = z.infer<typeof ParcelEvent>

/** Where a parcel is, the latest first. */
export const ParcelTrack = z.object({
  /** The waybill's number. */
  nu: text,
  /** The carrier's code. */
  com: text,
  data: listOf(ParcelEvent),
})
export type ParcelTrack = z.infer<typeof ParcelTrack>
