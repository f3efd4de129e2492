import { LoginSession } from '@/core/session/LoginSession'
import { find } from '@/platform/registry'
import './application'
import { server } from './server'

/** Signs a user in as the login page does. Without an id it is 小明. */
export async function signIn(userID = '1001') {
  await find(LoginSession).signIn(server.world.sessions.start(userID))
}
