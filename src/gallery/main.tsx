import '@/platform/state/configure'
import '@/x_app_design/theme/theme.css'
import '@/x_app_design/theme/base.css'
import { createRoot } from 'react-dom/client'
import { expectMouse } from '@/platform/gestures/expectMouse'
import { NavigatorView, nav, route } from '@/platform/navigation'
import { put } from '@/platform/registry'
import { FeedbackOverlay } from '@/x_app_design/overlay/FeedbackOverlay'
import { ThemeService } from '@/x_app_design/theme/ThemeService'
import { chapters } from './chapters'

put(ThemeService, new ThemeService())
expectMouse()
nav.configure({
  home: '/',
  routes: {
    '/': route(() => import('./ContentsPage')),
    ...Object.fromEntries(chapters.map(({ name, load }) => [name, route(load)])),
  },
})
const chapter = location.hash.slice(1)
nav.restore([{ name: '/' }, ...(chapter ? [{ name: chapter }] : [])])

createRoot(document.getElementById('app')!).render(
  <>
    <NavigatorView pending={() => null} />
    <FeedbackOverlay />
  </>,
)
