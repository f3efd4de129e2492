import type { Door } from '../startServer'
import { applets } from './applets'
import { installed } from './installed'
import { mapApps } from './map/mapApps'
import { mapService } from './map/mapService'
import { weChat } from './weChat'

/** What other companies run and the application uses: their web services, and pages in place of their applications. */
export const apps: Door = async (app, local) => {
  for (const door of [installed, mapService, mapApps, weChat, applets]) {
    await app.register(async (scope) => door(scope, local))
  }
}
