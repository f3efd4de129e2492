import '@tests/application'
import { server } from '@tests/server'
import { when } from '@tests/when'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { Apis } from '@/api/Apis'
import { Member } from '@/api/records/Member'
import { UserAddress } from '@/api/records/user/UserAddress'
import { retries } from '@/design/refresh/retries'
import { connectivity } from '@/platform/connectivity/connectivity'
import { lifecycle } from '@/platform/lifecycle/lifecycle'
import { nav } from '@/platform/navigation'
import { preferences } from '@/platform/preferences/preferences'
import { account, find } from '@/platform/registry'
import { secureStore } from '@/platform/secure_store/secureStore'
import { pause } from '@/platform/time/pause'
import { Dictionaries } from '../dictionaries/Dictionaries'
import { Messaging } from '../messaging/Messaging'
import { ServerParameters } from '../parameters/ServerParameters'
import { registerCore } from '../registerCore'
import { StartUp } from '../StartUp'
import { Login } from './Login'
import { LoginSession } from './LoginSession'
import { requireLogin } from './requireLogin'
import { userRecords } from './userRecords'

const REFRESH = '/api/app/user/login/refreshToken'
const running: { onClose(): void }[] = []

/** The application starts, or is reloaded: what was in memory is gone, what the device keeps is there. */
function start() {
  close()
  registerCore()
  const session = find(LoginSession)
  const startUp = find(StartUp)
  running.push(session, startUp)
  return { session, startUp }
}
const close = () => running.splice(0).map((service) => service.onClose())

async function signIn(session: LoginSession, phone = '13800000001') {
  await session.signIn(await Apis.userLoginPassword({ phone, password: 'abc123' }))
}

const requestsTo = (path: string) =>
  vi.mocked(fetch).mock.calls.filter(([request]) => String(request).endsWith(path)).length
const openPages = () => nav.stack.map(({ name }) => name)

beforeEach(() => {
  vi.spyOn(globalThis, 'fetch')
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  connectivity.type = 'wifi'
  nav.restore([{ name: '/' }, { name: '/shopping_cart' }])
})
afterEach(async () => {
  await find(LoginSession).signOut()
  close()
  vi.useRealTimers()
  vi.restoreAllMocks()
})

it('knows the user again after a reload', async () => {
  await signIn(start().session)
  const { session, startUp } = start()
  expect(session.isLoggedIn).toBe(false)
  await when(() => startUp.isReady)
  expect(session.userInfo).toMatchObject({ id: '1001', nickName: '小明' })
  expect(session.memberInfo).toMatchObject({ memberLevelId: '1' })
  expect(await Apis.userInfoPerson()).toMatchObject({ id: '1001' })
})

it('signs in and renews its login where the browser refuses all site data, locks included', async () => {
  vi.stubGlobal('navigator', {
    locks: { request: () => Promise.reject(new DOMException('', 'SecurityError')) },
  })
  const { session } = start()
  await signIn(session)
  server.world.sessions.expire()
  expect(await Apis.userInfoPerson()).toMatchObject({ id: '1001' })
  vi.unstubAllGlobals()
})

it('refreshes once, however many requests find the token expired, and repeats them', async () => {
  const { session } = start()
  await signIn(session)
  const old = session.token
  server.world.sessions.expire()
  const answers = await Promise.all([
    Apis.userInfoPerson(),
    Apis.userMemberInfoPerson(),
    Apis.userInfoPerson(),
    session.isTokenValid(),
  ])
  expect(answers).toMatchObject([{ id: '1001' }, { memberLevelId: '1' }, { id: '1001' }, true])
  expect(requestsTo(REFRESH)).toBe(1)
  expect(session.token).not.toBe(old)
  expect(openPages()).toEqual(['/', '/shopping_cart'])
})

it.each([
  [
    'the network is back',
    () => {
      connectivity.type = 'none'
    },
    () => {
      connectivity.type = 'mobile'
    },
  ],
  [
    'the application is in front again',
    () => {
      lifecycle.isInFront = false
    },
    () => {
      lifecycle.isInFront = true
    },
  ],
  ['five minutes have passed', () => {}, () => void vi.advanceTimersByTime(300_000)],
])(
  'shows the user’s records where the login can’t be renewed, and tries again when %s',
  async (_, leave, comeBack) => {
    await signIn(start().session)
    vi.useFakeTimers({ toFake: ['Date', 'setInterval'] })
    vi.setSystemTime(Date.now() + 3 * 3600_000)
    const mend = server.switches.fail(REFRESH, { status: 503 })
    const { session, startUp } = start()
    await startUp.settled
    expect(session.userInfo?.id).toBe('1001')
    const old = session.token
    leave()
    mend()
    comeBack()
    await vi.waitFor(() => expect(session.token).not.toBe(old))
  },
)

it('keeps the login of a phone whose clock is wrong by a month', async () => {
  await signIn(start().session)
  const month = 30 * 24 * 3600_000
  vi.useFakeTimers({ toFake: ['Date'] })
  vi.setSystemTime(Date.now() + month)
  server.world.clock.ahead -= month
  const { session, startUp } = start()
  await startUp.settled
  expect(session.userInfo?.id).toBe('1001')
  expect(await Apis.userInfoPerson()).toMatchObject({ id: '1001' })
})

it('keeps a login that the network has never let through', async () => {
  await signIn(start().session)
  preferences.clear()
  const mend = server.switches.cut('/api')
  const { session, startUp } = start()
  await startUp.settled
  expect(session.isLoggedIn).toBe(false)
  mend()
  await session.restore()
  expect(session.userInfo?.id).toBe('1001')
})

it('opens one login page for all requests whose login is over, and leaves the page below where it was', async () => {
  const { session } = start()
  await signIn(session)
  server.world.sessions.expire({ refreshTokens: true })
  const failed = [Apis.userInfoPerson(), Apis.userMemberInfoPerson(), Apis.userInfoPerson()]
  for (const request of failed) await expect(request).rejects.toMatchObject({ code: 401 })
  await vi.waitFor(() => expect(openPages()).toEqual(['/', '/shopping_cart', '/login']))
  expect(session.isLoggedIn).toBe(false)
  expect(await secureStore.read('refresh_token')).toBe(null)

  const answer = requireLogin()
  await signIn(session)
  nav.back(true)
  expect(await answer).toBe(true)
  expect(openPages()).toEqual(['/', '/shopping_cart'])
  expect(await Apis.userInfoPerson()).toMatchObject({ id: '1001' })
})

it('starts without a network with what the device keeps, and makes up for the rest when there is one', async () => {
  await signIn(start().session)
  connectivity.type = 'none'
  const mend = server.switches.cut('/api/app/base/comm/param')
  vi.mocked(fetch).mockClear()
  const { session, startUp } = start()
  await startUp.settled
  expect(startUp.isReady).toBe(true)
  expect(session.userInfo?.id).toBe('1001')
  expect(requestsTo('/dict/info/data')).toBe(0)

  mend()
  connectivity.type = 'wifi'
  await when(
    () => find(Dictionaries).of('gender').length > 0 && find(ServerParameters).speakConfig.limitWordCount > 0,
  )
  expect(find(Dictionaries).genderText(2)).toBe('女')
  expect(find(Dictionaries).genderText('2')).toBe(null)
})

it('asks again for what a server failed to tell at the start, not for what it doesn’t have', async () => {
  const mend = server.switches.fail('/api/app/dict/info/data', { status: 502 })
  server.switches.change('/api/app/base/comm/param?key=APP_WX_CONFIG', () => null)
  await start().startUp.settled
  mend()
  retries.tell()
  await when(() => find(Dictionaries).of('gender').length > 0)
  expect(requestsTo('APP_WX_CONFIG')).toBe(1)
})

it('shows the tabs after a second, however slow the network is', async () => {
  await signIn(start().session)
  preferences.clear()
  server.world.sessions.expire()
  await secureStore.write({ token_expiry: '0' })
  const release = server.switches.hold('/api')
  vi.useFakeTimers({ toFake: ['setTimeout'] })
  const { startUp, session } = start()
  vi.advanceTimersByTime(999)
  expect(startUp.isReady).toBe(false)
  vi.advanceTimersByTime(1)
  expect(startUp.isReady).toBe(true)
  vi.useRealTimers()
  release()
  await startUp.settled
  expect(session.isLoggedIn).toBe(true)
})

it('shows nothing of the former user after a change of account', async () => {
  const { session } = start()
  await signIn(session)
  await session.signOut()
  await signIn(session, '13800000002')
  expect(session.userInfo?.id).toBe('1002')
  expect(session.memberInfo?.memberLevel).toBeNull()
})

it.each<[string, (session: LoginSession) => Promise<unknown>]>([
  ['at the login', (session) => session.signIn(server.world.sessions.start('1001'))],
  ['for a page', (session) => session.updateRecords()],
  [
    'after a refresh of the tokens',
    (session) => {
      server.world.sessions.expire()
      return session.renewRefused(session.token!)
    },
  ],
])('brings nobody back who has signed out while their records were loading %s', async (_, load) => {
  const { session } = start()
  await signIn(session)
  const { memberInfo } = session
  vi.mocked(fetch).mockClear()
  const release = server.switches.hold('/api/app/user/info/person')
  const loading = load(session)
  await vi.waitFor(() => expect(requestsTo('/user/info/person')).toBe(1))
  await Promise.all([session.signOut(), session.restore()])
  release()
  await loading
  await Promise.all(vi.mocked(fetch).mock.results.map(({ value }) => value))
  await pause(20)
  expect(session.userInfo).toBe(null)
  if (session.memberInfo) expect(session.memberInfo).toBe(memberInfo)
})

it('shows the user’s records after a moment where the server says nothing', async () => {
  await signIn(start().session)
  await secureStore.write({ token_expiry: '0' })
  const release = server.switches.hold(REFRESH)
  const { session, startUp } = start()
  await when(() => session.isLoggedIn)
  release()
  await startUp.settled
})

it('keeps the login that was made while an older one was still being refreshed', async () => {
  await signIn(start().session)
  await secureStore.write({ token_expiry: '0' })
  const release = server.switches.hold(REFRESH)
  const { session, startUp } = start()
  await vi.waitFor(() => expect(requestsTo(REFRESH)).toBe(1))
  await signIn(session, '13800000002')
  release()
  await startUp.settled
  expect(session.userInfo?.id).toBe('1002')
  await start().startUp.settled
  expect(await Apis.userInfoPerson()).toMatchObject({ id: '1002' })
})

it('lets no late answer to a former login disturb the one in force', async () => {
  const { session } = start()
  await signIn(session)
  const release = server.switches.hold('/api/app/user/address/default')
  const late = Apis.userAddressDefault()
  await session.signOut()
  server.world.sessions.expire({ refreshTokens: true })
  await signIn(session, '13800000002')
  release()
  await expect(late).rejects.toMatchObject({ code: 401 })
  expect(session.userInfo?.id).toBe('1002')
  expect(openPages()).toEqual(['/', '/shopping_cart'])
})

it('ends only the login whose tokens are refused', async () => {
  const { session } = start()
  await signIn(session)
  server.world.sessions.expire({ refreshTokens: true })
  const release = server.switches.hold(REFRESH)
  const late = Apis.userInfoPerson()
  await vi.waitFor(() => expect(requestsTo(REFRESH)).toBe(1))
  await signIn(session, '13800000002')
  release()
  await expect(late).rejects.toMatchObject({ code: 401 })
  expect(session.userInfo?.id).toBe('1002')
})

/** What another tab of the same browser does. */
const otherTab = {
  signIn: async (userId: string) => void (await Login.begin(server.world.sessions.start(userId))),
  signOut: async () => (await Login.stored())?.end(),
}
const address = UserAddress.parse({
  contact: '小明',
  phone: '13800000001',
  province: '上海市',
  city: '上海市',
  district: '黄浦区',
  address: '外滩1号',
})
const savedFor = (userId: string) =>
  server.world.addresses.of(userId).filter((one) => one.address === '外滩1号')

it.each([
  ['', () => {}],
  [', whose tokens have run out too', () => secureStore.write({ token_expiry: '0' })],
])('saves nothing in the name of who has signed in on another tab%s', async (_, arrange) => {
  const { session } = start()
  await signIn(session)
  server.world.sessions.endAllOf('1001')
  await otherTab.signIn('1002')
  await arrange()
  const outcomes = await Promise.allSettled([
    Apis.userAddressAdd(address),
    Apis.userAddressAdd(address),
    Apis.agentReconnect('1').next(),
  ])
  expect(outcomes).toMatchObject(Array(3).fill({ reason: { code: 401 } }))
  expect([savedFor('1001'), savedFor('1002')]).toEqual([[], []])
  // The tab goes on with whom the device belongs to now.
  await when(() => session.userInfo?.id === '1002')
  expect(openPages()).toEqual(['/', '/shopping_cart'])
})

it('goes on where the same person has signed in anew on another tab, and ends where they have signed out', async () => {
  const { session } = start()
  await signIn(session)
  server.world.sessions.endAllOf('1001')
  await otherTab.signIn('1001')
  await secureStore.write({ auth_user: '1001' })
  await Apis.userAddressAdd(address)
  expect(savedFor('1001')).toHaveLength(1)

  await otherTab.signOut()
  server.world.sessions.expire()
  await expect(Apis.userAddressAdd(address)).rejects.toMatchObject({ code: 401 })
  await vi.waitFor(() => expect(openPages()).toEqual(['/', '/shopping_cart', '/login']))
})

it('leaves another person’s login and records alone, whatever becomes of its own', async () => {
  const { session } = start()
  await signIn(session)
  const release = server.switches.hold(REFRESH)
  server.world.sessions.expire()
  const refused = Apis.userInfoPerson()
  await vi.waitFor(() => expect(requestsTo(REFRESH)).toBe(1))
  await otherTab.signIn('1002')
  const kept = await Login.stored()
  release()
  await expect(refused).rejects.toMatchObject({ code: 401 })
  expect((await Login.stored())?.token).toBe(kept?.token)

  await when(() => session.userInfo?.id === '1002')
  const records = userRecords.readCopy('1002')
  userRecords.writeCopy('1001', { memberInfo: Member.parse({ ...session.memberInfo, id: '1001' }) })
  userRecords.removeCopy('1001')
  expect(userRecords.readCopy('1002')).toEqual(records)
})

it('repeats nothing that was on its way when its user signed out in the name of the next one', async () => {
  const { session } = start()
  await signIn(session)
  await session.signOut()
  server.world.sessions.endAllOf('1001')
  await otherTab.signIn('1002')
  await expect(Apis.userAddressAdd(address)).rejects.toMatchObject({ code: 401 })
  expect(session.userInfo?.id).toBe('1002')
  expect(savedFor('1002')).toEqual([])
})

it('signs out whom this tab shows, not who has signed in on another one', async () => {
  const { session } = start()
  await signIn(session)
  await otherTab.signIn('1002')
  await session.signOut()
  expect(await Login.stored()).not.toBe(null)
  await session.restore()
  expect(session.userInfo?.id).toBe('1002')
})

it('shows an order that stood open to its buyer alone', async () => {
  const { session } = start()
  await signIn(session)
  void nav.to('/order/detail', { id: '1' })
  server.world.sessions.expire({ refreshTokens: true })
  await expect(Apis.userInfoPerson()).rejects.toMatchObject({ code: 401 })
  await signIn(session, '13800000002')
  expect(openPages()).not.toContain('/order/detail')
  await session.signOut()
  await signIn(session)
  expect(openPages()).toContain('/order/detail')
})

it('tells the others of login and refresh in their order, and goes on when one of them fails', async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {})
  const { session } = start()
  const heard: string[] = []
  const listener = (name: string) => ({
    onLogin: async (imToken: string) => {
      await new Promise((resolve) => setTimeout(resolve, 5))
      heard.push(`${name} login ${imToken !== ''}`)
      throw new Error('no payment channels')
    },
    onRefresh: () => void heard.push(`${name} refresh`),
  })
  session.subscribe(listener('payment'))
  const leave = session.subscribe(listener('cart'))
  await signIn(session)
  leave()
  server.world.sessions.expire()
  await Apis.userInfoPerson()
  await vi.waitFor(() => expect(heard).toContain('payment refresh'))
  session.subscribe(listener('late'))
  await vi.waitFor(() => expect(heard).toContain('late login true'))
  await session.signOut()
  expect(heard).toEqual(['payment login true', 'cart login true', 'payment refresh', 'late login true'])
})

it('signs the user in to messaging as soon as its module is there', async () => {
  const { session } = start()
  const messaging = find(Messaging)
  await signIn(session)
  expect([messaging.unreadMsgCount, messaging.unhandledApplicationCount]).toEqual([0, 0])
  const login = vi.fn(async () => true)
  class Module {
    readonly userID = '1001'
    readonly isSettled = true
    readonly unreadMsgCount = 7
    readonly unhandledFriendApplicationCount = 2
    readonly unhandledGroupApplicationCount = 1
    readonly login = login
  }
  account.lazyPut(Module)
  messaging.fill(Module)
  expect([messaging.unreadMsgCount, messaging.unhandledApplicationCount]).toEqual([7, 3])
  await vi.waitFor(() =>
    expect(login).toHaveBeenCalledWith({ userID: '1001', imToken: expect.stringMatching(/./) }),
  )
  await session.signOut()
  expect(messaging.unreadMsgCount).toBe(0)
})

it('knows whether somebody is a member', async () => {
  const { session } = start()
  await signIn(session)
  const member = { memberLevel: { id: '1' }, memberLevelId: '1', expireTime: '2999-01-01 00:00:00' }
  const isMember = (more: object) => {
    session.memberInfo = Member.parse({ ...member, ...more })
    return session.isMember
  }
  for (const expireTime of [member.expireTime, 'soon', null]) expect(isMember({ expireTime })).toBe(true)
  for (const former of [{ expireTime: '2020-01-01T00:00:00' }, { memberLevel: null }, { memberLevelId: '0' }])
    expect(isMember(former)).toBe(false)
  isMember({})
  await session.signOut()
  expect(session.isMember).toBe(false)
})
