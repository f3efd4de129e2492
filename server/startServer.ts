import websocket from '@fastify/websocket'
import fastify, { type FastifyInstance } from 'fastify'
import { api } from './api/api'
import { articles } from './api/mall/articles'
import { mallPictures } from './api/mall/mallPictures'
import { payPages } from './api/mall/payPages'
import { apps } from './apps/apps'
import { builtApplication } from './builtApplication'
import { accounts } from './im/accounts'
import { im } from './im/im'
import { pictures } from './media/pictures'
import { samples } from './media/samples'
import { media } from './meeting/media'
import { signalling } from './meeting/signalling'
import { Switches } from './Switches'
import { storage } from './storage/storage'
import { World } from './world/World'

/** The largest request. Routes that take files have limits of their own. */
const MAX_REQUEST_BYTES = 1024 * 1024

/**
 * One area of the server. A door has its own scope: hooks, parsers and error handlers that it sets hold for
 * its routes only. Doors read `local.world` at each request, since a reset changes it.
 */
export type Door = (app: FastifyInstance, local: LocalServer) => void | Promise<void>

const doors: Door[] = [
  api,
  storage,
  pictures,
  samples,
  mallPictures,
  articles,
  payPages,
  accounts,
  im,
  apps,
  media,
  signalling,
]

export interface LocalServer {
  readonly url: string
  readonly world: World
  readonly switches: Switches
  /** Starts over with a fresh world, no connections and no switches set. */
  reset(): void
  close(): Promise<void>
}

interface Options {
  /** The port to listen on. With 0, or without one, the system chooses it. */
  port?: number
  host?: string
  /** The folder of the built application: see `builtApplication`. */
  dist?: string | (() => string)
  /** Answers whatever no door does: the built application, or the build tool during development. */
  pages?: Door
}

export async function startServer(options: Options = {}): Promise<LocalServer> {
  const { port = 0, host = '127.0.0.1', dist, pages = dist && builtApplication(dist) } = options
  const app = fastify({
    forceCloseConnections: true,
    bodyLimit: MAX_REQUEST_BYTES,
    // A proxy on this machine knows by which address the phone came, and that it came encrypted.
    trustProxy: 'loopback',
  })
  const switches = new Switches()
  let world = new World()
  const local: LocalServer = {
    url: '',
    get world() {
      return world
    },
    switches,
    reset() {
      world.clock.stop()
      switches.clear()
      switches.dropConnections()
      world = new World()
    },
    async close() {
      world.clock.stop()
      switches.clear()
      await app.close()
    },
  }

  app.addHook('onRequest', async (request, reply) => {
    // Answers change by the second and belong to one person: nothing may keep them.
    reply.header('cache-control', 'no-store')
    reply.header('date', new Date(world.clock.now()).toUTCString())
    const status = await switches.meet(request, reply)
    if (status) return reply.code(status).send()
  })
  await app.register(websocket, { options: { maxPayload: MAX_REQUEST_BYTES } })
  for (const door of doors) await app.register(async (scope) => door(scope, local))
  if (pages) await app.register(async (scope) => pages(scope, local))

  const url = await app.listen({ port, host })
  return Object.assign(local, { url })
}
