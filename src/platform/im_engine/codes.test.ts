import { expect, it } from 'vitest'
import { partnerOf } from './codes'

it.each([
  ['si_1001_1002', '1001', '1002', ''],
  ['si_1001_1002', '1002', '1001', ''],
  ['si_user_1_user_2', 'user_1', 'user_2', ''],
  ['si_user_1_user_2', 'user_2', 'user_1', ''],
  ['gr_our_group', '1001', '', 'our_group'],
  ['no_1001', '1001', '', ''],
])('knows whom %s of %s is with', (conversationID, me, userID, groupID) => {
  expect(partnerOf(conversationID, me)).toMatchObject({ userID, groupID })
})

it.each(['si_1002_1003', 'si_1002_1001', 'si_1001_1001', 'si_1001_', 'gr_', 'no_1002', '__folded__'])(
  'knows that %s is none of 1001’s',
  (conversationID) => expect(partnerOf(conversationID, '1001')).toBeUndefined(),
)
