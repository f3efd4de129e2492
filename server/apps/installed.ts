import type { Door } from '../startServer'

/** The applications of other companies that the phone has. Tests can remove some. */
export const installed: Door = (app, local) => {
  app.get('/apps/installed', () => [...local.world.installedApps])
}
