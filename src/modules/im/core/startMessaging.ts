import { Messaging } from '@/core/messaging/Messaging'
import { find, put } from '@/platform/registry'
import { ConversationLogic } from '../conversation/ConversationLogic'
import { IMController } from './IMController'
import { AppController } from './notify/AppController'
import { showSync } from './showSync'

/** The messaging module begins, for as long as the application runs. */
export async function startMessaging() {
  const im = put(IMController, new IMController())
  await im.initIMEngine()
  put(ConversationLogic, new ConversationLogic())
  put(AppController, new AppController())
  showSync(im)
  find(Messaging).fill(im)
  // The list opens at a tap, also where there is no network then.
  import('../conversation/ConversationsView').catch(() => {})
}
