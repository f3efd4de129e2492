import type { Door } from '../startServer'
import { staticMap } from './staticMap'

/** What other companies run and the application uses: their web services, and pages in place of their applications. */
export const apps: Door = async (app, local) => {
  for (const door of [staticMap]) await door(app, local)
}
