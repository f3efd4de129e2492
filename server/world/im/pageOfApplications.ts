export interface ApplicationsPage {
  offset: number
  count: number
  /** The results to list; all requests if empty. */
  handleResults: number[]
}

/** One page of requests, the newest first. `applications` has the oldest first. */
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
