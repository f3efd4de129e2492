import * as z from 'zod/mini'
import { text } from '../atoms'

/** The latest that is known of a parcel. */
export const ParcelNews = z.object({ status: text, context: text })
export type ParcelNews = z.infer<typeof ParcelNews>
