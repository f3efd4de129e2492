import { registerCore } from '@/core/registerCore'
import { LoginSession } from '@/core/session/LoginSession'
import { RoomStay } from '@/live/media/RoomStay'
import { find } from '@/platform/registry'

/**
 * Runs in a page without the application, whose phone remembers a login. Provides the parts that calls and meetings are
 * built on.
 */
registerCore()
Object.assign(globalThis, {
  RoomStay,
  restoreLogin: () => find(LoginSession).restore(),
})
