import '@/platform/state/configure'
import '@/x_app_design/theme/theme.css'
import '@/x_app_design/theme/base.css'
import { createRoot } from 'react-dom/client'
import { routes } from '@/app/routes/routes'
import { BrowserHistory, NavigatorView, nav } from '@/platform/navigation'
import { FeedbackOverlay } from '@/x_app_design/overlay/FeedbackOverlay'

nav.configure({ routes, home: '/' })
const history = new BrowserHistory(nav)
const start = history.readStart(routes, '/')
nav.restore([{ name: '/splash' }])
setTimeout(() => {
  nav.restore(start)
  history.follow()
}, 1000)

createRoot(document.getElementById('app')!).render(
  <>
    <NavigatorView pending={() => null} />
    <FeedbackOverlay />
  </>,
)
