import * as z from 'zod/mini'
import { amount, id, listOf, number, text } from '../atoms'

/** An exhibition venue with a few of its products. */
export const ListedVenue = z.object({
  id,
  name: text,
  description: text,
  products: listOf(z.object({ albumPics: listOf(text), maxPrice: amount, memberPrice: number })),
})
export type ListedVenue = z.infer<typeof ListedVenue>
