import { uuid } from '@/platform/device/uuid'

type Fields = Record<string, unknown>

/** Texts are matched too, so that digits inside them are left alone. */
const TEXTS_AND_NUMBERS = /"(?:[^"\\]|\\.)*"|-?(?:0|[1-9]\d*)(?:\.\d+)?(?:[eE][+-]?\d+)?/g
/** Marks a number that JavaScript can't hold as it is written. It is random, so no text can contain it. */
const EXACT = `${uuid()}:`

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

  /** Adds or replaces values, and removes those that are undefined. All others stay as they are, to the last digit. */
  merge(ex: string, fields: Fields): string {
    const marked = ex.replace(TEXTS_AND_NUMBERS, (token) =>
      token.startsWith('"') || String(Number(token)) === token ? token : `"${EXACT}${token}"`,
    )
    const merged = JSON.stringify({ ...exFields.read(marked), ...fields })
    return merged.replaceAll(new RegExp(`"${EXACT}([^"]+)"`, 'g'), '$1')
  },

  /** Whether a flag is set, in any of the forms in which other applications store it. */
  isSet(ex: string, key: string): boolean {
    const value = exFields.read(ex)[key]
    if (typeof value === 'string') return value.toLowerCase() === 'true'
    return value === true || (typeof value === 'number' && value !== 0)
  },
}
