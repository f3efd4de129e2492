import { server } from '@tests/server'
import { when } from 'mobx'
import { expect, it, vi } from 'vitest'
import { Apis } from '@/api/Apis'
import { Http } from '@/api/Http'
import { UserCouponController } from './UserCouponController'

it('shows the coupons of the tab chosen last, and loads none twice', async () => {
  Http.changeAuth((await Apis.userLoginPassword({ phone: '13800000001', password: 'abc123' })).token)
  const controller = new UserCouponController()
  const names = () => controller.couponStatusInfo.couponList.map(({ name }) => name)
  controller.onInit()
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
