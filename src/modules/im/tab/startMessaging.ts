import { reaction } from 'mobx'
import { getPlatform } from '@/core/messaging/getPlatform'
import { Messaging } from '@/core/messaging/Messaging'
import { Calls } from '@/live/calls/Calls'
import { imEngine } from '@/platform/im_engine'
import { account, find } from '@/platform/registry'
import { settings } from '@/settings'
import { ConversationController } from '../records/conversations/ConversationController'
import { MessagingSession } from '../records/MessagingSession'
import { MessageAlerts } from './alerts/MessageAlerts'
import { showSync } from './showSync'

/** The messaging module begins, for as long as the application runs. Its objects are the account's. */
export async function startMessaging() {
  await imEngine.initSDK({
    platformID: getPlatform(),
    apiAddr: settings.imApiUrl,
    wsAddr: settings.imWsUrl,
    dataDir: 'im',
    logLevel: 5,
  })
  const listeners = [MessagingSession, ConversationController, MessageAlerts, Calls]
  for (const type of listeners) account.lazyPut<object>(type)
  // From the login on, whether anybody looks or not.
  reaction(
    () => account.person,
    () => listeners.forEach((type) => void find<object>(type)),
    { fireImmediately: true },
  )
  showSync()
  find(Messaging).fill(MessagingSession)
  // The list opens at a tap, also where there is no network then.
  import('./ConversationsView').catch(() => {})
}
