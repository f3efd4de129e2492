import { Apis } from '@/api/Apis'
import { UserInfoService } from '@/core/session/UserInfoService'
import { nav } from '@/platform/navigation'
import { find } from '@/platform/registry'

/** Signs out on the server, then on the device; nothing of the old session stays open. */
export async function logout() {
  await Apis.userLoginLogout()
  const forgotten = find(UserInfoService).clearLoginInfo()
  // At once: what lies below the settings would show a guest in between.
  void nav.offAll('/')
  await forgotten
}
