import * as z from 'zod/mini'

export const DramaInfoCategory = z.object({ id: z.string(), name: z.string(), sort: z.int() })
export type DramaInfoCategory = z.infer<typeof DramaInfoCategory>
