import { openPage } from '@tests/openPage'
import { server } from '@tests/server'
import { signIn } from '@tests/signIn'
import { when } from '@tests/when'
import { expect, it, vi } from 'vitest'
import { UserCouponController } from './UserCouponController'

it('shows no numbers of coupons before it knows them', async () => {
  await signIn()
  const undo = server.switches.fail('/api/app/mall/coupon/available/list')
  const controller = await openPage(UserCouponController, '/user/coupon')
  await when(() => controller.coupons.failure !== null)
  expect(controller.counts).toEqual([undefined, undefined, undefined])
  undo()
  await controller.coupons.reload()
  expect(controller.counts).toEqual([3, 1, 1])
})

it('shows the coupons of the tab chosen last, and loads none twice', async () => {
  await signIn()
  const controller = await openPage(UserCouponController, '/user/coupon')
  const names = () => controller.coupons.value?.couponList.map(({ name }) => name) ?? []
  await when(() => names().includes('生日礼券'))

  vi.spyOn(globalThis, 'fetch')
  const release = server.switches.hold('/api/app/mall/coupon/available/list?type=1')
  controller.select(1)
  controller.select(2)
  controller.select(2)
  await when(() => names().includes('周末专享券'))
  release()
  await Promise.all(vi.mocked(fetch).mock.results.map(({ value }) => value))
  expect(fetch).toHaveBeenCalledTimes(2)
  expect(names()).toEqual(['周末专享券'])
})
