import { LoginSession } from '@/core/session/LoginSession'
import { find } from '@/platform/registry'
import './application'
import { server } from './server'

/** Signs a person in as the login page does, 小明 unless another is named. */
export async function signIn(userID = '1001') {
  await find(LoginSession).setLoginInfo(server.world.sessions.start(userID))
}
