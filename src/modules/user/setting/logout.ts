import { Apis } from '@/api/Apis'
import { signOut } from '@/core/session/signOut'

/** Signs out on the server, then on this device, and closes everything that the user had open. */
export async function logout() {
  await Apis.userLoginLogout()
  await signOut()
}
