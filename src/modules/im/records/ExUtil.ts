type Ex = Record<string, unknown>

/** The `ex` of conversations and groups: a JSON object written as text, for what their records have no field for. */
export const ExUtil = {
  /** null for anything but a JSON object. */
  decode(ex: string | null | undefined): Ex | null {
    try {
      const value = JSON.parse(ex || 'null')
      return typeof value === 'object' && !Array.isArray(value) ? value : null
    } catch {
      return null
    }
  },

  encode: (ex: Ex): string => JSON.stringify(ex),

  /** With these values; what else stands there stays, in its place. */
  merge: (ex: string | null | undefined, values: Ex): string =>
    ExUtil.encode({ ...ExUtil.decode(ex), ...values }),

  /** A flag, however it was written; null when there is none. */
  getFlag(ex: string | null | undefined, key: string): boolean | null {
    const value = ExUtil.decode(ex)?.[key]
    if (typeof value === 'string') return value.toLowerCase() === 'true'
    if (typeof value === 'number') return value !== 0
    return typeof value === 'boolean' ? value : null
  },
}
