import { Messaging } from '@/core/messaging/Messaging'
import { startMessaging } from '@/modules/im/tab/startMessaging'
import { imEngine } from '@/platform/im_engine'
import { find } from '@/platform/registry'
import { equip, type ImDevice } from './imDevice'
import { signIn } from './signIn'

Object.assign(globalThis, { screen: { width: 375, height: 812 } })
find(Messaging).follow(async () => startMessaging())

/** Signs a user in and waits until this phone has all their messages. */
export async function signInPhone(userID?: string): Promise<ImDevice> {
  const phone = equip(imEngine)
  const synced = phone.next('syncFinish')
  await signIn(userID)
  await find(Messaging).ready()
  await synced
  return phone
}
