import * as z from 'zod/mini'
import { id, listOf, wholeAmount } from '@/api/records/atoms'
import { KeptRecord } from './KeptRecord'

/** A favourite as the server has it. */
const KeptFavorite = z.extend(KeptRecord, {
  /** The message's content type. */
  bookmarkType: wholeAmount,
  createTime: id,
})
export type KeptFavorite = z.infer<typeof KeptFavorite>

/** A page of favourites. Servers answer a bare list or an object, with single favourites or with groups by month. */
export const BookmarkPageData = z.pipe(
  z.transform((data): unknown => {
    const { list, pagination } = Object(data)
    const entries = [data, list].find(Array.isArray) ?? []
    const favorites = entries.flatMap((entry: unknown) => {
      const { userBookmarkVos } = Object(entry)
      return Array.isArray(userBookmarkVos) ? userBookmarkVos : [entry]
    })
    return { list: favorites, came: favorites.length, total: Object(pagination).total }
  }),
  z.object({ list: listOf(KeptFavorite), came: z.number(), total: wholeAmount }),
)
