import { randomUUID } from 'node:crypto'
import { ImError } from '@/platform/im_engine/ImError'
import type { Door } from '../startServer'
import { Refusal } from '../world/Refusal'
import { addressRoutes } from './addressRoutes'
import { baseRoutes } from './baseRoutes'
import { bookmarkRoutes } from './bookmarkRoutes'
import { groupRoutes } from './im/groupRoutes'
import { personRoutes } from './im/personRoutes'
import { loginRoutes } from './loginRoutes'
import { mallRoutes } from './mall/mallRoutes'
import { memberRoutes } from './memberRoutes'
import { Answer, type Route, Unauthorized } from './route'
import { userRoutes } from './userRoutes'
import { walletRoutes } from './walletRoutes'

/** Marks a long number on its way into JSON; nobody's text can hold it. */
const LONG = `${randomUUID()}:`

const routes: Route[] = [
  ...baseRoutes,
  ...loginRoutes,
  ...userRoutes,
  ...memberRoutes,
  ...addressRoutes,
  ...walletRoutes,
  ...bookmarkRoutes,
  ...groupRoutes,
  ...personRoutes,
  ...mallRoutes,
]

/** The operator's HTTP API: every answer is the envelope, and 200 unless the token is bad. */
export const api: Door = (app, local) => {
  app.setReplySerializer(toJson)
  // A body is JSON whatever its header says: without one, browsers send a header all the same.
  app.removeAllContentTypeParsers()
  app.addContentTypeParser('*', { parseAs: 'string' }, async (_: unknown, body: string) => readBody(body))

  for (const { address, run } of routes) {
    const [method = '', path] = address.split(' ')
    app.route({
      method,
      url: `/api${path}`,
      async handler({ headers, query, body, protocol, host }) {
        const input = Array.isArray(body) ? body : { ...Object(query), ...Object(body) }
        const data = await run({
          world: local.world,
          token: headers.authorization ?? '',
          origin: `${protocol}://${host}`,
          input,
        })
        return data instanceof Answer ? envelope(1000, data.message, data.data) : envelope(1000, '成功', data)
      },
    })
  }
  app.all('/api/*', (_, reply) => reply.code(404).send(envelope(404, '接口不存在')))

  app.setErrorHandler((error, _, reply) => {
    if (error instanceof Refusal) return envelope(error.code, error.message)
    if (error instanceof ImError) return envelope(1001, '操作失败，请重试')
    if (error instanceof Unauthorized) return reply.code(401).send(envelope(401, '请先登录'))
    const status = (error as { statusCode?: number }).statusCode ?? 500
    if (status === 500) console.error(error)
    return reply.code(status).send(envelope(status, '服务器错误'))
  })
}

function readBody(body: string): unknown {
  try {
    return body ? JSON.parse(body) : undefined
  } catch {
    throw new Refusal('请求格式错误', 1002)
  }
}

const envelope = (code: number, message: string, data: unknown = null) => ({ code, message, data })

/** JSON in which a bigint is a plain number: ids can be longer than a JavaScript number can hold. */
function toJson(answer: unknown): string {
  const text = JSON.stringify(answer, (_, value) => (typeof value === 'bigint' ? `${LONG}${value}` : value))
  return text.replaceAll(new RegExp(`"${LONG}(\\d+)"`, 'g'), '$1')
}
