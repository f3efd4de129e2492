import type { Door } from '../startServer'
import { applets } from './applets'
import { installed } from './installed'
import { staticMap } from './staticMap'
import { weChat } from './weChat'

/** What other companies run and the application uses: their web services, and pages in place of their applications. */
export const apps: Door = async (app, local) => {
  for (const door of [installed, staticMap, weChat, applets]) {
    await app.register(async (scope) => door(scope, local))
  }
}
