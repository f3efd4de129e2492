import fastify, { type FastifyInstance } from 'fastify'
import { afterAll, beforeAll, expect, it, vi } from 'vitest'
import { Messaging } from '@/app/core/messaging/Messaging'
import { put } from '@/platform/registry'
import { settings } from '@/settings'
import { Helper } from '@/x_app_design/overlay/Helper'
import { DataSp } from '../preferences/DataSp'
import { ImApis } from './ImApis'

let server: FastifyInstance
let answer: object
const asked = vi.fn()
const login = vi.fn()

beforeAll(async () => {
  server = fastify()
  server.post('/chat/user/search/full', ({ headers, body }) => {
    asked(headers.token, headers.operationid, body)
    return answer
  })
  settings.origin = await server.listen({ host: '127.0.0.1', port: 0 })
  put(Messaging, { login } as unknown as Messaging)
  DataSp.loginCertificate = { userID: '1001', imToken: 'secret' }
})
afterAll(() => server.close())

it('finds users on the messaging server', async () => {
  answer = { errCode: 0, data: { users: [{ userID: '1002', nickname: '小红', isFriendship: null }] } }
  const [hong] = await ImApis.searchUserFullInfo('红', 3)
  expect(hong).toMatchObject({ userID: '1002', nickname: '小红', isFriendship: false })
  expect(asked).toHaveBeenCalledWith('secret', expect.stringMatching(/^\d{13}$/), {
    pagination: { pageNumber: 3, showNumber: 20 },
    keyword: '红',
  })
})

it.each([
  ['nobody', { errCode: 0, data: {} }, undefined, 0],
  ['a refusal', { errCode: 1004, errDlt: '没有权限' }, '没有权限', 0],
  ['an old token', { errCode: 1501, errDlt: '登录已过期' }, '登录已过期', 1],
  ['no envelope', [], '接口：/user/search/full  信息：请求出错，请稍后重试', 0],
])('answers an empty list for %s', async (_, given, toast, logins) => {
  const toasts = vi.spyOn(Helper, 'toast')
  login.mockClear()
  answer = given
  expect(await ImApis.searchUserFullInfo('红', 1)).toEqual([])
  expect(toasts.mock.calls.flat()).toEqual(toast ? [toast] : [])
  toasts.mockRestore()
  expect(login).toHaveBeenCalledTimes(logins)
})
