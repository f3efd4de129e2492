import { afterAll, beforeEach, vi } from 'vitest'
import { registerCore } from '@/core/registerCore'
// Every login imports this module. Loaded here, it can't still be loading when a test ends.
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
 * Imports the application without a screen, with its services and pages. Each test begins on the tabs of a new phone,
 * with nobody signed in.
 */
registerCore()

nav.configure({ routes, home: '/', admit: () => requireLogin({ waits: false }) })

beforeEach(async () => {
  await find(LoginSession).signOut()
  preferences.clear()
  secureStore.clear()
  nav.restore([{ name: '/' }])
  feedback.dismiss()
  // The toast of the last test may still show.
  feedback.isVisible = false
})

// The whole run would fail if a page were still loading after the last test.
afterAll(() => vi.dynamicImportSettled())
