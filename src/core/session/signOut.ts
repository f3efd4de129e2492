import { nav } from '@/platform/navigation'
import { find } from '@/platform/registry'
import { UserInfoService } from './UserInfoService'

/** Ends the login on this device and leads to new tabs: those below the last page still show whom they belonged to. */
export async function signOut() {
  // First, since the login takes its pages along: the old tabs would come to light.
  void nav.offAll('/')
  await find(UserInfoService).clearLoginInfo()
}
