import { find } from '@/platform/registry'
import { pause } from '@/platform/time/pause'
import { UserInfoService } from './UserInfoService'

const RESTORE_AT_LATEST_MS = 3000

/** The device may remember a login that is still on its way: that is waited for. One that comes later closes the login page. */
export async function isSignedIn(): Promise<boolean> {
  const session = find(UserInfoService)
  if (session.isLoggedIn) return true
  await Promise.race([pause(RESTORE_AT_LATEST_MS), session.initLoginInfo().catch(() => {})])
  return session.isLoggedIn
}
