import { find } from '@/platform/registry'
import { pause } from '@/platform/time/pause'
import { openLogin } from './openLogin'
import { UserInfoService } from './UserInfoService'

const RESTORE_AT_LATEST_MS = 3000

/** For what needs an account: has the user sign in first, and answers whether he did. */
export async function requireLogin(): Promise<boolean> {
  const session = find(UserInfoService)
  if (session.isLoggedIn) return true
  // The device may remember a login that is still on its way. One that comes later closes the login page.
  await Promise.race([pause(RESTORE_AT_LATEST_MS), session.initLoginInfo().catch(() => {})])
  return session.isLoggedIn || openLogin()
}
