/*
 * Checks the wallet, the balance details and the points through their controllers, without drawing
 * a page. The tests change the test server's world directly, then wait until a load has brought
 * the change to the controller.
 */
import { openPage } from '@tests/openPage'
import { server } from '@tests/server'
import { signIn } from '@tests/signIn'
import { when } from '@tests/when'
import { beforeEach, expect, it } from 'vitest'
import { nav } from '@/platform/navigation'
import { PointsController } from '../points/PointsController'
import { BalanceDetailsController } from './BalanceDetailsController'
import { UserWalletController } from './UserWalletController'

beforeEach(() => signIn())

it('shows the balance with what changed it last, also what changed while another page lay over it', async () => {
  const wallet = await openPage(UserWalletController, '/user/wallet')
  await when(() => wallet.latest.value !== null)
  const before = wallet.supplyBonus
  expect(wallet.latest.value).toHaveLength(5)

  void nav.to('/user/coupon')
  server.world.members.balance.add('1001', { amount: 1234, title: '订单退款', bizType: '', orderNo: '' })
  nav.back()
  // The list arrives only when the member info has been fetched too, so the balance can be
  // compared right after this.
  await when(() => wallet.latest.value![0]!.gainBalanceType === '订单退款')
  // The server's world counts in hundredths: 1234 raises the balance by 12.34. The difference of
  // two fractions is seldom exact, hence the tolerance.
  expect(wallet.supplyBonus - before).toBeCloseTo(12.34, 5)
})

it('lists every change of the balance once, also when the next one comes between two pages', async () => {
  const { balance } = server.world.members
  const add = (no: number) =>
    balance.add('1001', { amount: 500, title: '订单退款', bizType: 'ORDER', orderNo: `${no}` })
  for (let no = 0; no < 23; no++) add(no)
  // Two refunds that look alike.
  add(23)
  add(23)
  const { records } = await openPage(BalanceDetailsController, '/user/balance_details')
  await when(() => records.isLoaded)
  // Taken before number 24 is added, so that one is not expected in the list.
  const before = balance.of('1001').map(({ orderNo }) => orderNo)
  add(24)
  await records.loadMore()
  // The late entry moves the others down by one, so the second page repeats a row of the first. It
  // counts once, which leaves 19 rows and not 20, while both refunds numbered 23 must stay.
  expect(records.items.map(({ bizOrderNo }) => bizOrderNo)).toEqual(before.slice(0, 19))
})

it('shows the points of the chosen tab, without the wallet', async () => {
  const points = await openPage(PointsController, '/user/integral')
  await when(() => points.records.value !== null)
  const all = points.records.value!.length
  points.changeTab(2)
  await when(() => points.records.value !== null)
  expect(points.records.value!.every(({ changeDirection }) => changeDirection === 'SUB')).toBe(true)

  server.world.members.points.add('1001', { amount: 7, title: '每日签到', bizType: '', orderNo: '' })
  points.changeTab(0)
  // `all` was counted on the tab that the page opened with, so tab 0 must show the same records
  // and the new one.
  await when(() => points.records.value!.length === all + 1)
  expect(points.member!.integral).toBe(server.world.members.pointsOf('1001').now)
})
