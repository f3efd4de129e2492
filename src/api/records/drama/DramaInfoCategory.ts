import * as z from 'zod/mini'
import { needed, text } from '../atoms'

export const DramaInfoCategory = z.object({ id: needed, name: text })
export type DramaInfoCategory = z.infer<typeof DramaInfoCategory>
