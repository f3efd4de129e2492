import { find } from '@/platform/registry'
import { DictInfoService } from './DictInfoService'

export const DictUtil = {
  /** null for a type that isn't known, or not yet. */
  get: (type: string) => find(DictInfoService).getDictInfo(type),
  getLabel: (value: unknown) => find(DictInfoService).getDictItem(value)?.name ?? null,
}
