import * as z from 'zod/mini'
import { text } from '../atoms'

/** A province, city or district. */
export const Region = z.object({ regionName: z.string(), regionCode: text })
export type Region = z.infer<typeof Region>
