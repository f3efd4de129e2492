import { ImError } from '@/platform/im_engine'

/** The people because of whom the server has refused a request; none if it had another reason. */
export const refusedAmong = <Person extends { userID: string }>(
  people: readonly Person[],
  error: unknown,
): Person[] => (error instanceof ImError ? people.filter(({ userID }) => error.userIDs.includes(userID)) : [])
