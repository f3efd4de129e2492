import { registerCore } from '@/core/registerCore'
import { LoginSession } from '@/core/session/LoginSession'
import { SrsMeetingService } from '@/im_live/media/SrsMeetingService'
import { find } from '@/platform/registry'

/** For a page without the application, whose phone remembers a login: what calls and meetings stand on. */
registerCore()
Object.assign(globalThis, {
  SrsMeetingService,
  restoreLogin: () => find(LoginSession).initLoginInfo(),
})
