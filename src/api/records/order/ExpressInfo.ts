import * as z from 'zod/mini'
import { text } from '../atoms'

/** The latest that is known of a parcel. */
export const ExpressInfo = z.object({ status: text, context: text })
export type ExpressInfo = z.infer<typeof ExpressInfo>
