import * as z from 'zod/mini'

/** An id comes as text or as a number. */
export const id = z.pipe(z.union([z.string().check(z.maxLength(200)), z.number()]), z.transform(String))

/** What fits into one line of a form; also an address. */
export const line = z.string().check(z.maxLength(1000))

/** A text that may be left out. */
export const text = z.pipe(
  z.optional(z.nullable(z.string().check(z.maxLength(20_000)))),
  z.transform((value) => value ?? ''),
)

/** How many pieces of a product, or how many products at once. A larger number is refused. */
export const pieces = z.int().check(z.gte(1), z.lte(10_000))
export const MAX_LINES = 1000

const count = (missing: number, most: number) =>
  z._default(z.coerce.number().check(z.int(), z.gte(1), z.lte(most)), missing)

/** The page of a list that is asked for. */
export const paging = { page: count(1, Number.MAX_SAFE_INTEGER), size: count(10, 100) }

export interface Paging {
  page: number
  size: number
}

/** Most lists don't say how long they are: after the last page comes an empty one. */
export const pageOf = <T>(all: T[], { page, size }: Paging) => ({
  list: all.slice((page - 1) * size, page * size),
})

export const countedPageOf = <T>(all: T[], { page, size }: Paging) => ({
  ...pageOf(all, { page, size }),
  pagination: { page, size, total: all.length },
})
