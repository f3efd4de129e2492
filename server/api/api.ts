import type { Door } from '../startServer'
import { addressRoutes } from './addressRoutes'
import { agentRoutes } from './agentRoutes'
import { baseRoutes } from './baseRoutes'
import { bookmarkRoutes } from './bookmarkRoutes'
import { dramaRoutes } from './dramaRoutes'
import { featuredRoutes } from './im/featuredRoutes'
import { groupRoutes } from './im/groupRoutes'
import { personRoutes } from './im/personRoutes'
import { speechRoutes } from './im/speechRoutes'
import { stickerRoutes } from './im/stickerRoutes'
import { loginRoutes } from './loginRoutes'
import { mallRoutes } from './mall/mallRoutes'
import { meetingRoutes } from './meetingRoutes'
import { memberRoutes } from './memberRoutes'
import { envelope, serve } from './serve'
import { userRoutes } from './userRoutes'
import { walletRoutes } from './walletRoutes'

const door = serve([
  ...baseRoutes,
  ...loginRoutes,
  ...userRoutes,
  ...memberRoutes,
  ...addressRoutes,
  ...walletRoutes,
  ...bookmarkRoutes,
  ...groupRoutes,
  ...featuredRoutes,
  ...personRoutes,
  ...speechRoutes,
  ...stickerRoutes,
  ...mallRoutes,
  ...dramaRoutes,
  ...meetingRoutes,
  ...agentRoutes,
])

/** The operator's HTTP API. */
export const api: Door = (app, local) => {
  door(app, local)
  app.all('/api/*', (_, reply) => reply.code(404).send(envelope(404, '接口不存在')))
}
