import { UserInfoService } from '@/core/session/UserInfoService'
import { find } from '@/platform/registry'
import './application'
import { server } from './server'

/** Signs a person in as the login page does, 小明 unless another is named. */
export async function signIn(userID = '1001') {
  await find(UserInfoService).setLoginInfo(server.world.sessions.start(userID))
}
