import { reaction } from 'mobx'
import { getPlatform } from '@/core/messaging/getPlatform'
import { Messaging } from '@/core/messaging/Messaging'
import { imTexts } from '@/design/strings/imTexts'
import { Calls } from '@/live/calls/Calls'
import { imEngine } from '@/platform/im_engine'
import { fetchAhead } from '@/platform/offline/fetchAhead'
import { account, find } from '@/platform/registry'
import { settings } from '@/settings'
import { ConversationController } from '../records/conversations/ConversationController'
import { MessagingSession } from '../records/MessagingSession'
import { MessageAlerts } from './alerts/MessageAlerts'
import { showSync } from './showSync'

/** Starts messaging, once for as long as the application runs. Its objects belong to the account. */
export function startMessaging() {
  imEngine.setUp({
    platformID: getPlatform(),
    apiAddr: settings.imApiUrl,
    wsAddr: settings.imWsUrl,
    dataDir: 'im',
    offlinePushInfo: () => ({ title: imTexts.appName, desc: imTexts.offlineMessage, iOSBadgeCount: true }),
  })
  const listeners = [MessagingSession, ConversationController, MessageAlerts, Calls]
  for (const type of listeners) account.lazyPut<object>(type)
  // Creates them as soon as a user signs in, because they have to listen even if no page uses them.
  reaction(
    () => account.person,
    () => listeners.forEach((type) => void find<object>(type)),
    { fireImmediately: true },
  )
  showSync()
  find(Messaging).fill(MessagingSession)
  // Loads the list's code now, so that it opens at once, even without a network.
  void fetchAhead(() => import('./ConversationsView'))
}
