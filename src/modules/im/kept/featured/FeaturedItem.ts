import * as z from 'zod/mini'
import { id, whole } from '@/api/records/atoms'
import { pageUnder } from '@/api/records/listUnder'
import { KeptRecord } from '../favorites/KeptRecord'

/** A group's featured message, as the server sends it. */
export const FeaturedItem = z.extend(KeptRecord, {
  /** The message's content type. */
  bookmarkType: whole,
  /** Some records have their words here. */
  text: id,
})
export type FeaturedItem = z.infer<typeof FeaturedItem>

export const FeaturedPage = pageUnder(['list'], FeaturedItem)
