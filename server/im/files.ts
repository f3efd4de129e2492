import { randomUUID } from 'node:crypto'
import type { FastifyInstance } from 'fastify'
import type { LocalServer } from '../startServer'
import { Gate } from './Gate'

/** Only these are shown by a browser; nothing that is uploaded can run as a page of the application. */
const types: Record<string, string> = {
  jpg: 'image/jpeg',
  jpeg: 'image/jpeg',
  png: 'image/png',
  gif: 'image/gif',
  webp: 'image/webp',
  bmp: 'image/bmp',
  heic: 'image/heic',
  avif: 'image/avif',
  mp4: 'video/mp4',
  m4v: 'video/mp4',
  mov: 'video/quicktime',
  webm: 'video/webm',
  '3gp': 'video/3gpp',
  mp3: 'audio/mpeg',
  m4a: 'audio/mp4',
  aac: 'audio/aac',
  wav: 'audio/wav',
  ogg: 'audio/ogg',
  amr: 'audio/amr',
}

const LARGEST_FILE = 100 * 1024 * 1024

/** Files of chats and groups: written with the messaging token, read by anybody who knows the address. */
export function files(app: FastifyInstance, local: LocalServer) {
  app.removeAllContentTypeParsers()
  app.addContentTypeParser('*', { parseAs: 'buffer', bodyLimit: LARGEST_FILE }, (_, body, done) =>
    done(null, body),
  )

  app.post<{ Querystring: { extension?: string } }>(
    '/api/object',
    async ({ headers, query, body }, reply) => {
      const gate = Gate.of(local.world)
      try {
        gate.check(String(headers.token ?? ''))
      } catch {
        return reply.code(401).send()
      }
      const ending = /^[a-z0-9]{1,10}$/i.exec(query.extension ?? '')?.[0].toLowerCase()
      const name = ending ? `${randomUUID()}.${ending}` : randomUUID()
      gate.files.set(name, body instanceof Buffer ? body : Buffer.alloc(0))
      return { url: `/object/${name}` }
    },
  )

  app.get<{ Params: { name: string } }>('/object/:name', async ({ params: { name }, headers }, reply) => {
    const bytes = Gate.of(local.world).files.get(name)
    const type = types[name.split('.')[1] ?? '']
    reply.headers({
      'access-control-allow-origin': '*',
      'cross-origin-resource-policy': 'cross-origin',
      'x-content-type-options': 'nosniff',
      'content-security-policy': 'sandbox',
      'accept-ranges': 'bytes',
    })
    if (!bytes) return reply.code(404).send()
    reply.header('cache-control', 'public, max-age=31536000, immutable')
    reply.type(type ?? 'application/octet-stream')
    if (!type) reply.header('content-disposition', 'attachment')

    const range = /^bytes=(\d*)-(\d*)$/.exec(headers.range ?? '')
    if (!range || (!range[1] && !range[2])) return reply.send(bytes)
    const first = range[1] ? Number(range[1]) : Math.max(0, bytes.length - Number(range[2]))
    const last = range[1] && range[2] ? Math.min(Number(range[2]), bytes.length - 1) : bytes.length - 1
    if (first > last) return reply.code(416).header('content-range', `bytes */${bytes.length}`).send()
    reply.code(206).header('content-range', `bytes ${first}-${last}/${bytes.length}`)
    return reply.send(bytes.subarray(first, last + 1))
  })
}
