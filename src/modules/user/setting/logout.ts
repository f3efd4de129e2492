import { Apis } from '@/api/Apis'
import { Messaging } from '@/core/messaging/Messaging'
import { signOut } from '@/core/session/signOut'
import { find } from '@/platform/registry'

/** Signs out on the server, then on this device, and closes everything that the user had open. */
export const logout = () =>
  find(Messaging).leave(async () => {
    await Apis.userLoginLogout()
    await signOut()
  })
