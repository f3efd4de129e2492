import { find } from '@/platform/registry'
import { openLogin } from './openLogin'
import { UserInfoService } from './UserInfoService'

/** For what needs an account: has the user sign in first, and answers whether he did. */
export async function requireLogin(): Promise<boolean> {
  return find(UserInfoService).isLoggedIn || openLogin()
}
