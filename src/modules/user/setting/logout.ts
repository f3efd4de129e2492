import { Apis } from '@/api/Apis'
import { signOut } from '@/core/session/signOut'

/** Signs out on the server, then on the device; nothing of the old session stays open. */
export async function logout() {
  await Apis.userLoginLogout()
  await signOut()
}
