import type { Door } from '../startServer'
import { Connection } from './Connection'
import { files } from './files'
import { Gate } from './Gate'

/** The other end of the messaging engine: its link and its files. */
export const im: Door = (app, local) => {
  app.get('/api/ws/im', { websocket: true }, (socket) => {
    new Connection(socket, Gate.of(local.world))
  })
  files(app, local)
}
