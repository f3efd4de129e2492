import * as z from 'zod/mini'

/** A text argument in an address or a banner, which may also be given as a number. */
export const text = z.pipe(
  z.union([z.string(), z.number()]),
  z.transform((value) => String(value)),
)

export const byId = z.object({ id: text })

/** For pages without arguments: anything that a banner sends along is ignored. */
export const nothing = { parse: (): void => {} }
