import { find } from '@/platform/registry'
import { admit } from './admit'
import { LoginSession } from './LoginSession'

/**
 * Does what needs an account. A guest gets the login page instead, and is back where he was after it. Pages of the
 * user's own need no such guard: the route table says that they are.
 */
export async function ifSignedIn(act: () => unknown) {
  if (find(LoginSession).isLoggedIn || (await admit())) await act()
}
