import { requireLogin } from '@/app/core/session/requireLogin'
import { UserInfoService } from '@/app/core/session/UserInfoService'
import { find } from '@/platform/registry'

/** The ways from the user tab are for who is signed in. A guest signs in first, and is back on the tab then. */
export async function openSignedIn(open: () => unknown) {
  if (find(UserInfoService).isLoggedIn) open()
  else await requireLogin()
}
