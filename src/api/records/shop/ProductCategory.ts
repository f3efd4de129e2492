import * as z from 'zod/mini'
import { id, text } from '../atoms'

/** A category of products. The one with the id "999" holds what the shop features. */
export const ProductCategory = z.object({ id, name: text, image: text })
export type ProductCategory = z.infer<typeof ProductCategory>
