import * as z from 'zod/mini'
import { id, text } from '../atoms'

/** One without an `id` stands for all dramas. */
export const DramaInfoCategory = z.object({ id, name: text })
export type DramaInfoCategory = z.infer<typeof DramaInfoCategory>
