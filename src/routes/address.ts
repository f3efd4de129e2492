import * as z from 'zod/mini'

/** A text argument of an address or a banner, where a number may stand for it. */
export const text = z.pipe(
  z.union([z.string(), z.number()]),
  z.transform((value) => String(value)),
)

export const byId = z.object({ id: text })

/** For pages without arguments: whatever a banner sends along is dropped. */
export const nothing = { parse: (): void => {} }
