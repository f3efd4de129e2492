import '@/platform/state/configure'
import '@/design/theme/theme.css'
import '@/design/theme/base.css'
import { when } from 'mobx'
import { createRoot } from 'react-dom/client'
import { AppletPayment } from '@/core/applets/AppletPayment'
import { endFailures } from '@/core/failures/endFailures'
import { Messaging } from '@/core/messaging/Messaging'
import { registerCore } from '@/core/registerCore'
import { StartUp } from '@/core/StartUp'
import { requireLogin } from '@/core/session/requireLogin'
import { bringMissingCode } from '@/core/version/bringMissingCode'
import { FeedbackOverlay } from '@/design/overlay/FeedbackOverlay'
import { PendingPage } from '@/design/page/PendingPage'
import { Theme } from '@/design/theme/Theme'
import { expectMouse } from '@/platform/gestures/expectMouse'
import { NavigatorView, nav } from '@/platform/navigation'
import { fetchAhead } from '@/platform/offline/fetchAhead'
import { keepVersion } from '@/platform/offline/keptVersion'
import { find, lazyPut, processScope, put } from '@/platform/registry'
import { routes } from '@/routes/routes'

endFailures()
nav.configure({ routes, home: '/', admit: () => requireLogin({ waits: false }) })
nav.restore([{ name: '/splash' }])
registerCore()
lazyPut(Theme)
expectMouse()
put(AppletPayment, {
  miniPay: async (request) => (await import('@/modules/order/payment/miniPay')).miniPay(request),
})

void nav.preload('/')
// The document shows the splash already. React takes over only once it can draw the same, so that nothing flickers.
void nav.top!.content!.load().then(() =>
  createRoot(document.getElementById('app')!).render(
    <>
      <NavigatorView pending={(retry) => <PendingPage onRetry={retry} />} />
      <FeedbackOverlay />
    </>,
  ),
)

find(Theme)
// The splash is on the screen: what the tabs need comes behind it.
const { settled } = find(StartUp)
processScope.ready()
find(Messaging).follow(async () => (await import('@/modules/im/tab/startMessaging')).startMessaging())
if (import.meta.env.PROD) {
  // If this module can't be fetched, no call and no meeting has begun.
  bringMissingCode(() =>
    import('@/platform/lifecycle/phoneLine').then(
      ({ phoneLine }) => phoneLine.busy,
      () => false,
    ),
  )
  // Nothing is fetched ahead, or a second time, while the first screen and the messages are still on their way.
  settled
    .then(() => find(Messaging).settled())
    .then(() => when(() => nav.topPage?.name !== '/splash'))
    .then(keepVersion)
    // If a newer version has taken its place, the servers don't have this one's pages any more.
    .then((isHere) => (isHere ? fetchAhead(() => import('@/platform/offline/fetchPages')) : undefined))
    .then((module) => module?.fetchPages())
    .catch((error) => console.warn('Fetching the pages ahead:', error))
}
