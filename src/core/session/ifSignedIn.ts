import { find } from '@/platform/registry'
import { requireLogin } from './requireLogin'
import { UserInfoService } from './UserInfoService'

/** Does what needs an account. A guest gets the login page instead, and is back where he was after it. */
export async function ifSignedIn(act: () => unknown) {
  if (find(UserInfoService).isLoggedIn) await act()
  else await requireLogin()
}
