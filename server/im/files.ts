/*
 * Takes uploads and hands them out again: a POST stores the bytes in the gate under a fresh random
 * name and answers with the path, which the GET route looks up.
 */
import { randomUUID } from 'node:crypto'
import { MAX_FILE_BYTES } from '@/platform/im_engine/codes'
import { sendFile } from '../files/sendFile'
import type { Door } from '../startServer'
import { Gate } from './Gate'

/** Files of chats and groups: written with the messaging token, read by anybody who knows the address. */
export const files: Door = (app, local) => {
  // Fastify's own parsers would turn a JSON upload into an object. With the catch-all alone, it
  // stays a Buffer.
  app.removeAllContentTypeParsers()
  app.addContentTypeParser('*', { parseAs: 'buffer' }, (_, body, done) => done(null, body))

  app.post<{ Querystring: { extension?: string } }>(
    '/api/object',
    { bodyLimit: MAX_FILE_BYTES },
    (request, reply) => {
      const gate = Gate.of(local.world)
      if (!gate.admits(String(request.headers.token))) return reply.code(401).send()
      // "PNG" gives ".png", while "tar.gz" does not match and leaves the name without an ending.
      const ending = /^[a-z0-9]{1,10}$/i.exec(request.query.extension ?? '')
      const name = randomUUID() + (ending ? `.${ending[0].toLowerCase()}` : '')
      gate.files.set(name, Buffer.isBuffer(request.body) ? request.body : Buffer.alloc(0))
      return reply.send({ url: `/object/${name}` })
    },
  )

  app.get<{ Params: { name: string } }>('/object/:name', (request, reply) => {
    const { name } = request.params
    const bytes = Gate.of(local.world).files.get(name)
    // An empty Buffer is truthy, so an empty file is still served.
    return bytes ? sendFile(request, reply, name, bytes) : reply.code(404).send()
  })
}
