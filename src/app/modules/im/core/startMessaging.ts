import { Messaging } from '@/app/core/messaging/Messaging'
import { find, put } from '@/platform/registry'
import { IMController } from './IMController'

/** The messaging module begins, for as long as the application runs. */
export async function startMessaging() {
  const im = put(IMController, new IMController())
  await im.initIMEngine()
  find(Messaging).fill(im)
}
