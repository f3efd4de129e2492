import { find } from '@/platform/registry'
import { Dictionaries } from './Dictionaries'

export const dictionaryWords = {
  /** The entries of a dictionary; null while the dictionaries are loading, and for an unknown type. */
  get: (type: string) => find(Dictionaries).getDictInfo(type),
  getLabel: (value: unknown) => find(Dictionaries).getDictItem(value)?.name ?? null,
}
