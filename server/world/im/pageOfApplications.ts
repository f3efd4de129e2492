export interface ApplicationsPage {
  offset: number
  count: number
  /** Empty: all. */
  handleResults: number[]
}

/** Newest first; the given ones are oldest first. */
export function pageOfApplications<T extends { handleResult: number }>(
  applications: T[],
  { offset, count, handleResults }: ApplicationsPage,
): T[] {
  return applications
    .filter((one) => handleResults.length === 0 || handleResults.includes(one.handleResult))
    .reverse()
    .slice(offset, offset + count)
    .map((one) => ({ ...one }))
}
