import { registerCore } from '@/core/registerCore'
import { LoginSession } from '@/core/session/LoginSession'
import { RoomStay } from '@/live/media/RoomStay'
import { find } from '@/platform/registry'

/** For a page without the application, whose phone remembers a login: what calls and meetings stand on. */
registerCore()
Object.assign(globalThis, {
  RoomStay,
  restoreLogin: () => find(LoginSession).initLoginInfo(),
})
