import { createHmac } from 'node:crypto'
import type { FastifyRequest } from 'fastify'
import { sendFile } from '../files/sendFile'
import type { Door } from '../startServer'
import type { World } from '../world/World'

const MAX_OBJECT_BYTES = 100 * 1024 * 1024
const CLOCK_TOLERANCE_MS = 15 * 60_000

type ObjectRequest = FastifyRequest<{ Params: { bucket: string; '*': string } }>

/** Objects are written by a signed PUT and read by everybody, as in the operator's storage. */
export const storage: Door = (app, local) => {
  app.removeAllContentTypeParsers()
  app.addContentTypeParser('*', { parseAs: 'buffer' }, (_, body, done) => done(null, body))

  app.put('/storage/:bucket/*', { bodyLimit: MAX_OBJECT_BYTES }, (request: ObjectRequest, reply) => {
    const { bucket, '*': key } = request.params
    const { objects } = local.world.storage
    const refuse = (status: number, code: string) =>
      reply.code(status).type('application/xml').send(`<Error><Code>${code}</Code></Error>`)

    if (bucket !== local.world.storage.bucket) return refuse(404, 'NoSuchBucket')
    if (!isSigned(request, local.world)) return refuse(403, 'SignatureDoesNotMatch')
    const bytes = Buffer.isBuffer(request.body) ? request.body : Buffer.alloc(0)
    const there = objects.get(key)
    // Browsers keep objects for good. So an object can be written again only with the same content.
    if (there && (request.headers['x-oss-forbid-overwrite'] === 'true' || !there.equals(bytes)))
      return refuse(409, 'FileAlreadyExists')
    objects.set(key, bytes)
    return reply.send()
  })

  app.get('/storage/:bucket/*', (request: ObjectRequest, reply) => {
    const { bucket, '*': key } = request.params
    const bytes = bucket === local.world.storage.bucket && local.world.storage.objects.get(key)
    return bytes ? sendFile(request, reply, key, bytes) : reply.code(404).send()
  })
}

function isSigned({ method, params, headers }: ObjectRequest, { storage, clock }: World): boolean {
  const date = String(headers['x-oss-date'] ?? headers.date)
  if (!(Math.abs(Date.parse(date) - clock.now()) < CLOCK_TOLERANCE_MS)) return false

  const [, id = '', signature] = /^OSS ([^:]+):(.+)$/.exec(headers.authorization ?? '') ?? []
  const secret = storage.secretOf(id, String(headers['x-oss-security-token']))
  if (!secret) return false

  const own = Object.keys(headers)
    .filter((name) => name.startsWith('x-oss-'))
    .sort()
    .map((name) => `${name}:${headers[name]}`)
  const { 'content-md5': md5 = '', 'content-type': type = '' } = headers
  const text = [method, md5, type, date, ...own, `/${params.bucket}/${params['*']}`].join('\n')
  return createHmac('sha1', secret).update(text).digest('base64') === signature
}
