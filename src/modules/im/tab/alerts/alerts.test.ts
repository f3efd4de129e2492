import { describe, expect, it } from 'vitest'
import { StillNotifyConfig } from '@/modules/im/records/conversations/StillNotifyConfig'
import { messageSchema } from '@/platform/im_engine/records'
import { stillNotifyReason } from './stillNotifyReason'

const [me, hong] = ['1001', '1002']

const message = (fields: object) =>
  messageSchema.parse({ clientMsgID: '1', contentType: 101, sendID: hong, sessionType: 3, ...fields })
const mention = (...atUserList: string[]) =>
  message({ contentType: 106, atTextElem: { text: '@', atUserList, isAtSelf: false, atUsersInfo: [] } })

const ALL_OFF = { stillNotifyAtMe: false, stillNotifyAtAll: false, stillNotifyAnnouncement: false }
const FOLLOWED = { stillNotifyMembers: [{ userID: hong }, { userID: '' }, 'x', null] }

describe('a muted group', () => {
  it.each([
    ['says nothing of a plain text', {}, message({}), null],
    ['tells that I am mentioned', {}, mention(me, 'AtAllTag'), 'atMe'],
    ['tells that everyone is', {}, mention('atAllTag'), 'atAll'],
    ['tells of an announcement', {}, message({ contentType: 1519 }), 'announcement'],
    ['can be told to keep quiet', ALL_OFF, mention(me, 'AtAllTag'), null],
    [
      'tells whatever a followed member writes',
      { ...ALL_OFF, ...FOLLOWED },
      mention('AtAllTag'),
      'followedMember',
    ],
  ])('%s', (_, ex, received, reason) => {
    expect(stillNotifyReason(StillNotifyConfig.fromEx(JSON.stringify(ex)), received, me)).toBe(reason)
  })

  it('has exceptions, a muted person has none', () => {
    const received = { ...mention(me), sessionType: 1 as const }
    expect(stillNotifyReason(StillNotifyConfig.fromEx(''), received, me)).toBe(null)
  })
})

it.each([
  ['', '@我、@所有人和群公告'],
  ['[1]', '@我、@所有人和群公告'],
  [JSON.stringify({ ...ALL_OFF, stillNotifyAtMe: true }), '@我'],
  [JSON.stringify(FOLLOWED), '@我、@所有人、群公告和1位关注成员'],
  [JSON.stringify(ALL_OFF), '未设置'],
])('words the exceptions of %s', (ex, words) => expect(StillNotifyConfig.summary(ex)).toBe(words))
