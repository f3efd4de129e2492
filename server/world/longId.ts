/** Operators count their ids from the day's clock: 19 digits, more than a JavaScript number can hold. */
const FIRST = 1_800_000_000_000_000_000n

/** The id that a record with this short number has for phones. */
export const longId = (number: string | number): string => String(FIRST + BigInt(number))

export const shortId = (id: string): string => String(BigInt(id) - FIRST)
