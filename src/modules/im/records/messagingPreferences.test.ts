import { expect, it } from 'vitest'
import { messagingPreferences } from './messagingPreferences'

it('remembers for each user apart, and nothing without one', () => {
  const pin = { text: '周六集合', dateStr: '2026-03-05', pinId: '7' }
  const seen = () => [
    messagingPreferences.getSeenFriendApplications(),
    messagingPreferences.getGroupPinnedMessage('g'),
  ]
  messagingPreferences.loginCertificate = { userID: '1001', imToken: 'token' }
  messagingPreferences.addSeenFriendApplications(['1002-1001-5'])
  messagingPreferences.putGroupPinnedMessage('g', pin)
  expect(seen()).toEqual([['1002-1001-5'], pin])
  messagingPreferences.loginCertificate = { userID: '1002', imToken: 'token' }
  expect(seen()).toEqual([[], undefined])
  messagingPreferences.loginCertificate = null
  messagingPreferences.addSeenFriendApplications(['x'])
  expect(seen()).toEqual([[], undefined])
})
