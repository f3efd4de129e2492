import type { Door } from '../startServer'
import type { World } from '../world/World'
import { type SignedIn, signedIn, Unauthorized } from './route'

interface LiveLink extends SignedIn {
  world: World
  send(text: string): void
  /** Aborts when the link ends, whoever has ended it. */
  signal: AbortSignal
}

/**
 * A WebSocket for signed-in people. Browsers send no header with it, so its first text brings the token of requests:
 * `tokenOf` finds it there. `open` then gives what hears each text, the first one included. The link is cut with the
 * login, and by whatever `open` or its listener throws.
 */
export const liveLink =
  (path: string, tokenOf: (text: string) => string, open: (link: LiveLink) => (text: string) => void): Door =>
  (app, local) => {
    app.get(path, { websocket: true }, (socket) => {
      const { world } = local
      const life = new AbortController()
      socket.once('close', () => life.abort())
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
