/** An operator's ids have 19 digits, more than a JavaScript number can hold. */
const FIRST = 1_800_000_000_000_000_000n

/** The id under which phones know what the seeds have numbered so. */
export const longId = (number: string | number): string => String(FIRST + BigInt(number))

export const shortId = (id: string): string => String(BigInt(id) - FIRST)
