import { expect, it } from 'vitest'
import { DataSp } from './DataSp'

it('remembers for each user apart, and nothing without one', () => {
  const pin = { text: '周六集合', dateStr: '2026-03-05', pinId: '7' }
  const seen = () => [DataSp.getHaveReadUnHandleFriendApplication(), DataSp.getGroupPinnedMessage('g')]
  DataSp.loginCertificate = { userID: '1001', imToken: 'token' }
  DataSp.putHaveReadUnHandleFriendApplication(['1002-1001-5'])
  DataSp.putGroupPinnedMessage('g', pin)
  expect(seen()).toEqual([['1002-1001-5'], pin])
  DataSp.loginCertificate = { userID: '1002', imToken: 'token' }
  expect(seen()).toEqual([[], undefined])
  DataSp.loginCertificate = null
  DataSp.putHaveReadUnHandleFriendApplication(['x'])
  expect(seen()).toEqual([[], undefined])
})
