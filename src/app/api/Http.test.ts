import { beforeEach, expect, it } from 'vitest'
import '../../../tests/support/server'
import { Helper } from '@/x_app_design/overlay/Helper'
import { Apis } from './Apis'
import { Http } from './Http'

beforeEach(() => {
  Helper.dismiss()
  Http.changeAuth('')
})

it('signs in and asks who it is', async () => {
  const { token } = await Apis.userLoginPassword({ phone: '13800000001', password: 'abc123' })
  Http.changeAuth(token)
  expect(await Apis.userInfoPerson()).toMatchObject({ id: '1001', nickName: '小明', username: null })
})
