import { when } from 'mobx'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { Apis } from '@/app/api/Apis'
import { Http } from '@/app/api/Http'
import { connectivity } from '@/platform/connectivity/connectivity'
import { nav } from '@/platform/navigation'
import { find } from '@/platform/registry'
import { Helper } from '@/x_app_design/overlay/Helper'
import { server } from '../../../../tests/support/server'
import { registerCore } from '../registerCore'
import { StartUp } from '../start/StartUp'
import { UserInfoService } from './UserInfoService'

const page = { load: async () => ({}) }
const running: { onClose(): void }[] = []

/** The application starts, or is reloaded: what is in memory is gone, what the device keeps is there. */
function start() {
  close()
  Http.changeAuth('')
  registerCore()
  const session = find(UserInfoService)
  const startUp = find(StartUp)
  running.push(session, startUp)
  return { session, startUp }
}
const close = () => running.splice(0).map((service) => service.onClose())

const signIn = async (session: UserInfoService, phone = '13800000001') =>
  session.setLoginInfo(await Apis.userLoginPassword({ phone, password: 'abc123' }))

const requests = (path: string) =>
  vi.mocked(fetch).mock.calls.filter(([request]) => (request as Request).url.endsWith(path)).length

beforeEach(async () => {
  vi.spyOn(globalThis, 'fetch')
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  connectivity.type = 'wifi'
  nav.configure({ routes: { '/': page, '/login': page, '/order/list': page }, home: '/' })
  nav.restore([{ name: '/' }, { name: '/order/list' }])
})
afterEach(async () => {
  await find(UserInfoService).clearLoginInfo()
  close()
  vi.restoreAllMocks()
})

it('knows the user again after a reload', async () => {
  await signIn(start().session)
  const { session, startUp } = start()
  expect(session.isLoggedIn).toBe(false)
  await when(() => startUp.isReady)
  expect(session.userInfo).toMatchObject({ id: '1001', nickName: '小明' })
  expect(session.memberInfo).toMatchObject({ id: '1001' })
  expect(await Apis.userInfoPerson()).toMatchObject({ id: '1001' })
})

it('refreshes once, however many requests find the token expired', async () => {
  const { session } = start()
  await signIn(session)
  const old = session.token
  server.world.sessions.expire()
  const answers = await Promise.all([
    Apis.userInfoPerson(),
    Apis.userMemberInfoPerson(),
    Apis.userInfoPerson(),
  ])
  expect(answers.map(({ id }) => id)).toEqual(['1001', '1001', '1001'])
  expect(requests('/user/login/refreshToken')).toBe(1)
  expect(session.token).not.toBe(old)
  expect(Helper.shown).toBe(null)
})
