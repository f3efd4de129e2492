import type { WebSocket } from '@fastify/websocket'
import type { Door } from '../startServer'
import type { World } from '../world/World'
import { type SignedIn, signedIn, Unauthorized } from './route'

interface LiveLink extends SignedIn {
  world: World
  send(text: string): void
  /** Aborts when the link ends, whoever has ended it. */
  signal: AbortSignal
}

const PING_EVERY_MS = 4000
/** So many pings stay without an answer before a phone counts as gone. */
const SILENT_PINGS = 3

/**
 * A WebSocket for signed-in people. Browsers send no header with it, so its first text brings the token of requests:
 * `tokenOf` finds it there. `open` then gives what hears each text, the first one included. The link is cut with the
 * login, by whatever `open` or its listener throws, and when the phone has fallen silent.
 */
export const liveLink =
  (path: string, tokenOf: (text: string) => string, open: (link: LiveLink) => (text: string) => void): Door =>
  (app, local) => {
    app.get(path, { websocket: true }, (socket) => {
      const { world } = local
      const life = new AbortController()
      socket.once('close', () => life.abort())
      cutWhenSilent(socket, life.signal)
      const enter = (text: string) => {
        const caller = signedIn(tokenOf(text), world)
        const forget = world.sessions.onEnd((session) => session === caller.session && socket.terminate())
        life.signal.addEventListener('abort', forget)
        return open({ ...caller, world, signal: life.signal, send: (text) => socket.send(text) })
      }
      let hear: ((text: string) => void) | undefined
      socket.on('message', (data) => {
        try {
          hear ??= enter(String(data))
          hear(String(data))
        } catch (error) {
          if (!(error instanceof Unauthorized)) console.error(error)
          socket.terminate()
        }
      })
    })
  }

/**
 * A phone that loses its network can't say so, and the link would seem open for minutes. Browsers answer pings by
 * themselves, also while the page sleeps.
 */
function cutWhenSilent(socket: WebSocket, signal: AbortSignal) {
  let unanswered = 0
  socket.on('pong', () => {
    unanswered = 0
  })
  const timer = setInterval(() => {
    if (unanswered++ === SILENT_PINGS) socket.terminate()
    else socket.ping()
  }, PING_EVERY_MS)
  signal.addEventListener('abort', () => clearInterval(timer))
}
