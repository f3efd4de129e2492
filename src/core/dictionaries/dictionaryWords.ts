import { find } from '@/platform/registry'
import { Dictionaries } from './Dictionaries'

export const dictionaryWords = {
  /** null for a type that isn't known, or not yet. */
  get: (type: string) => find(Dictionaries).getDictInfo(type),
  getLabel: (value: unknown) => find(Dictionaries).getDictItem(value)?.name ?? null,
}
