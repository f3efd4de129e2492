import { ImError } from '@/platform/im_engine'

/** Those of the people because of whom the server has refused; none where it had another reason. */
export const refusedAmong = <Person extends { userID: string }>(
  people: readonly Person[],
  error: unknown,
): Person[] => (error instanceof ImError ? people.filter(({ userID }) => error.userIDs.includes(userID)) : [])
