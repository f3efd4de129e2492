import { Apis } from '@/api/Apis'
import { UserInfoService } from '@/core/session/UserInfoService'
import { nav } from '@/platform/navigation'
import { find } from '@/platform/registry'

/** Signs out on the server, then on the device; nothing of the old session stays open. */
export async function logout() {
  await Apis.userLoginLogout()
  await find(UserInfoService).clearLoginInfo()
  void nav.offAll('/')
}
