type Ex = Record<string, unknown>

/** Reads and writes the `ex` of conversations and groups: a JSON object as text, for values without their own field. */
export const ExUtil = {
  /** null if the text isn't a JSON object. */
  decode(ex: string | null | undefined): Ex | null {
    try {
      const value = JSON.parse(ex || 'null')
      return typeof value === 'object' && !Array.isArray(value) ? value : null
    } catch {
      return null
    }
  },

  encode: (ex: Ex): string => JSON.stringify(ex),

  /** Adds or replaces values. All others stay as they are. */
  merge: (ex: string | null | undefined, values: Ex): string =>
    ExUtil.encode({ ...ExUtil.decode(ex), ...values }),

  /** A flag in any of the forms in which it may be stored; null if there is none. */
  getFlag(ex: string | null | undefined, key: string): boolean | null {
    const value = ExUtil.decode(ex)?.[key]
    if (typeof value === 'string') return value.toLowerCase() === 'true'
    if (typeof value === 'number') return value !== 0
    return typeof value === 'boolean' ? value : null
  },
}
