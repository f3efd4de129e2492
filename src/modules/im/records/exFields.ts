type Fields = Record<string, unknown>

/** The `ex` of conversations and groups: a JSON object as text, for values that have no field of their own. */
export const exFields = {
  /** Empty if the text isn't a JSON object. */
  read(ex: string): Fields {
    try {
      const value = JSON.parse(ex)
      return typeof value === 'object' && !Array.isArray(value) ? (value ?? {}) : {}
    } catch {
      return {}
    }
  },

  /** Adds or replaces values. All others stay as they are. */
  merge: (ex: string, fields: Fields): string => JSON.stringify({ ...exFields.read(ex), ...fields }),

  /** Whether a flag is set, in any of the forms in which other applications store it. */
  isSet(ex: string, key: string): boolean {
    const value = exFields.read(ex)[key]
    if (typeof value === 'string') return value.toLowerCase() === 'true'
    return value === true || (typeof value === 'number' && value !== 0)
  },
}
