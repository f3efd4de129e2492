import * as z from 'zod/mini'
import { needed, text } from '../atoms'

/** A province, city or district. */
export const Region = z.object({ regionName: needed, regionCode: text })
export type Region = z.infer<typeof Region>
