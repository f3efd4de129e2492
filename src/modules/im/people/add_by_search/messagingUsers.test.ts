/*
 * Runs the account search against the test server and checks its three outcomes: matching users, a
 * refused token and a failing server. Both failures give an empty list and a toast, but only the
 * refused token starts a login.
 */
import { server } from '@tests/server'
import { beforeEach, expect, it, vi } from 'vitest'
import { Messaging } from '@/core/messaging/Messaging'
import { feedback } from '@/design/overlay/feedback'
import { messagingPreferences } from '@/modules/im/records/messagingPreferences'
import { put } from '@/platform/registry'
import { messagingUsers } from './messagingUsers'

const login = vi.fn()
const toast = vi.spyOn(feedback, 'toast')
put(Messaging, { login } as unknown as Messaging)

// One test removes the certificate, so each test starts with a new session and with cleared mocks.
beforeEach(() => {
  vi.clearAllMocks()
  messagingPreferences.loginCertificate = {
    userID: '1001',
    imToken: server.world.sessions.start('1001').imToken,
  }
})

it('finds users by name, a page at a time', async () => {
  const [hong, ...others] = await messagingUsers.searchUserFullInfo('小红', 1)
  expect(hong).toMatchObject({ userID: '1002', nickname: '小红' })
  expect(others).toEqual([])
  expect(await messagingUsers.searchUserFullInfo('小红', 2)).toEqual([])
})

it('asks for a new login when the token has run out', async () => {
  messagingPreferences.loginCertificate = null
  expect(await messagingUsers.searchUserFullInfo('小红', 1)).toEqual([])
  expect(toast).toHaveBeenCalledWith('登录已过期，请重试')
  expect(login).toHaveBeenCalledOnce()
})

it('says when the server fails, and can be asked again', async () => {
  // The switch takes the full server path, while the toast names only the part that the search
  // passes to its request function.
  server.switches.fail('/chat/user/search/full')
  expect(await messagingUsers.searchUserFullInfo('小红', 1)).toEqual([])
  expect(toast).toHaveBeenCalledWith('接口：/user/search/full  信息：请求出错，请稍后重试')
  expect(login).not.toHaveBeenCalled()
})
