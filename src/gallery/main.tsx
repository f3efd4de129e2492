import '@/platform/state/configure'
import '@/design/theme/theme.css'
import '@/design/theme/base.css'
import { createRoot } from 'react-dom/client'
import { FeedbackOverlay } from '@/design/overlay/FeedbackOverlay'
import { Theme } from '@/design/theme/Theme'
import { expectMouse } from '@/platform/gestures/expectMouse'
import { NavigatorView, nav, route } from '@/platform/navigation'
import { put } from '@/platform/registry'
import { chapters } from './chapters'

put(Theme, new Theme())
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
