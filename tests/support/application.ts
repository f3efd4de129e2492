import { afterAll, beforeEach, vi } from 'vitest'
import { registerCore } from '@/core/registerCore'
// Each login fetches it: it mustn't be on its way when a test ends.
import '@/core/session/reportDevice'
import { LoginSession } from '@/core/session/LoginSession'
import { requireLogin } from '@/core/session/requireLogin'
import { feedback } from '@/design/overlay/feedback'
import { nav } from '@/platform/navigation'
import { preferences } from '@/platform/preferences/preferences'
import { find } from '@/platform/registry'
import { secureStore } from '@/platform/secure_store/secureStore'
import { routes } from '@/routes/routes'
import './server'

/**
 * The application without a screen, with its own services and pages: importing it is enough. Each test begins on the
 * tabs of a new phone, and signed out.
 */
registerCore()

nav.configure({ routes, home: '/', admit: () => requireLogin({ waits: false }) })

beforeEach(async () => {
  await find(LoginSession).clearLoginInfo()
  preferences.clear()
  secureStore.clear()
  nav.restore([{ name: '/' }])
  feedback.dismiss()
  // The toast of the test before may still be up.
  feedback.isVisible = false
})

// A page that was still on its way when the last test ended would fail the whole run.
afterAll(() => vi.dynamicImportSettled())
