import { registerCore } from '@/core/registerCore'
import { UserInfoService } from '@/core/session/UserInfoService'
import { SrsMeetingService } from '@/im_live/media/SrsMeetingService'
import { SrsServerConfig } from '@/im_live/media/SrsServerConfig'
import { find } from '@/platform/registry'
import { Playback } from '@/platform/webrtc/Playback'

/** For a page without the application, whose phone remembers a login: what calls and meetings stand on. */
registerCore()
Object.assign(globalThis, {
  Playback,
  SrsMeetingService,
  SrsServerConfig,
  restoreLogin: () => find(UserInfoService).initLoginInfo(),
})
