import type { CaseReason } from '@/api/records/order/AfterSalesCase'

/** The name of a code; empty if the entries don't contain it or aren't loaded yet. */
export const labelOf = (code: string, entries: CaseReason[] | null) =>
  entries?.find(({ value }) => value === code)?.desc ?? ''
