import { ErrorCode } from './codes'
import { Events } from './Events'
import type { ImEngine } from './ImEngine'
import { ImError } from './ImError'
import { Logins, type Platform } from './Logins'
import { conversationMethods } from './methods/conversations'
import { creatingMethods } from './methods/creating'
import { messageMethods } from './methods/messages'
import { peopleMethods } from './methods/people'
import { remoteMethods } from './methods/remote'
import { searchMethods } from './methods/search'
import type { Session } from './Session'

/** An engine of its own: one for the application, further ones in tests. */
export function createImEngine(platform: Platform): ImEngine {
  const events = new Events()
  const logins = new Logins(platform, events)
  const current = (): Session => {
    const session = logins.current
    if (!session) throw new ImError(ErrorCode.notLoggedIn)
    return session
  }
  events.on('selfInfoUpdated', (info) => {
    if (logins.current) logins.current.userInfo = info
  })

  return {
    get userID() {
      return logins.current?.userID ?? ''
    },
    get userInfo() {
      return logins.current ? { ...logins.current.userInfo } : null
    },
    setUp: (config) => logins.setUp(config),
    login: ({ userID, token }) => logins.login(userID, token),
    logout: () => logins.logout(),
    forget: (userID) => logins.forget(userID),
    on: (event, listener, signal) => events.on(event, listener, signal),
    releaseFiles: (messages) => logins.current?.paths.release(messages),
    ...conversationMethods(current),
    ...messageMethods(current),
    ...creatingMethods(current),
    ...searchMethods(current),
    ...peopleMethods(current),
    ...remoteMethods(current),
  }
}
