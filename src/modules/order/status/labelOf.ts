import type { CaseReason } from '@/api/records/order/AfterSalesCase'

/** What a code is called; empty for one that isn't among these, and while they are on their way. */
export const labelOf = (code: string, entries: CaseReason[] | null) =>
  entries?.find(({ value }) => value === code)?.desc ?? ''
