import type { Door } from '../startServer'

/** Which other companies' applications this phone has: tests take them away. */
export const installed: Door = (app, local) => {
  app.get('/apps/installed', () => [...local.world.installedApps])
}
