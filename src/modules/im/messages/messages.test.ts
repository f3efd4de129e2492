/*
 * Checks the texts made from messages: summaries in both languages, the pieces of notices, and the
 * lines for revokes, pins, calls and mutes. Small helpers build each message from a few fields and
 * pass it through messageSchema, so the functions under test get records in the form that the
 * schema gives them. The language is state shared by all tests. They expect Chinese at the start,
 * so it is set back after each one.
 */
import { afterEach, expect, it } from 'vitest'
import { callRecordText, callResultText } from '@/core/messaging/callRecordText'
import { parseCustomMessage } from '@/core/messaging/parseCustomMessage'
import { language } from '@/design/strings/language'
import { type Message, messageSchema } from '@/platform/im_engine/records'
import { preferences } from '@/platform/preferences/preferences'
import { isRedEnvelopeType } from './isRedEnvelopeType'
import { messageSummary } from './messageSummary'
import { mutedTime } from './mutedTime'
import { noticeParts } from './noticeParts'
import { noticeText } from './noticeText'
import { pinnedText } from './pinnedText'
import { revokedText } from './revokedText'

/**
 * The user whose device shows the texts. Wherever this ID is the one who acts, the texts say 你 or
 * You instead of a name.
 */
const ME = '1001'
const me = { userID: ME, nickname: '小明' }
const hong = { userID: '1002', nickname: '小红' }
const gang = { userID: '1003', nickname: '小刚' }

/**
 * Comes from 小红 unless `fields` says otherwise, since they are spread last. A test for a message
 * of one's own passes `sendID: ME`.
 */
const message = (contentType: number, fields: object = {}): Message =>
  messageSchema.parse({ contentType, sendID: hong.userID, senderNickname: hong.nickname, ...fields })
/**
 * The engine's notices carry their details as a JSON text, so the object is written as one here
 * and parsed again by the code under test.
 */
const notice = (contentType: number, detail: object) =>
  message(contentType, { notificationElem: { detail: JSON.stringify(detail) } })
/**
 * A string goes in as it is, so that a test can pass data that is no JSON ('hello') or is JSON but
 * no object ('null'). Anything else is turned into JSON.
 */
const custom = (payload: unknown, fields: object = {}) =>
  message(110, {
    customElem: { data: typeof payload === 'string' ? payload : JSON.stringify(payload) },
    ...fields,
  })
/**
 * The message taken back was written by ME, unless `info` overrides that. The notice itself still
 * comes from 小红, so who revoked it must be read from the details and not from the sender.
 */
const revoked = (info: object) =>
  notice(2101, { sourceMessageSendID: ME, sourceMessageSenderNickname: '小明', ...info })

/**
 * Changes the preference and then waits until the language has followed it. Without the wait, a
 * text could still be read in the former language.
 */
async function speak(code: 'zh' | 'en') {
  preferences.set('language', code === 'zh' ? 1 : 2)
  await language.follow()
}
// The summaries end in English. Without this, the next row would fail at its first check, which
// expects Chinese.
afterEach(() => speak('zh'))

/**
 * Spread into a row, it fills both the Chinese and the English column.
 */
const UNSUPPORTED = ['[暂不支持的消息类型]', '[Unsupported message type]'] as const
/**
 * The line break in the announcement shows that summaries put a space in its place: 周六 集合.
 */
const group = { groupName: '爬山', notification: '周六\n集合' }

/** The text in the list of conversations. Without an English form, it is the same in both languages. */
const SUMMARIES: [kind: string, message: Message, zh: string, en?: string][] = [
  ['a text in lines', message(101, { textElem: { content: '早上好\n吃了吗\n' } }), '早上好 吃了吗 '],
  ['a picture', message(102), '[图片]', '[Picture]'],
  ['a voice', message(103, { soundElem: { duration: 5 } }), '[语音]5"', '[Voice]5"'],
  ['a voice of unknown length', message(103, { soundElem: {} }), '[语音]"', '[Voice]"'],
  ['a video', message(104), '[视频]', '[Video]'],
  ['a file', message(105), '[文件]', '[File]'],
  ['a mention', message(106, { atTextElem: { text: '@小明 来' } }), '@小明 来'],
  ['a mention without a text', message(106), ''],
  ['a card', message(108, { cardElem: { nickname: '小刚' } }), '[个人名片] 小刚'],
  ['a location', message(109), '[定位]'],
  ['a quote', message(114, { quoteElem: { text: '同意' } }), '同意'],
  ['a sticker', message(115), '[动画表情]'],
  ['typing', message(113), ...UNSUPPORTED],
  ['a text without its element', message(101), ...UNSUPPORTED],

  ['a meeting invitation', custom({ customType: 205, data: {} }), '[会议邀请] 你有一条会议邀请'],
  ['a gift', custom({ customType: 206, title: '计筹' }), '[转赠] 计筹'],
  ['a gift without a title', custom({ customType: 206, title: '' }), '[转赠]'],
  ['a red envelope', custom({ customType: 207 }), '[红包]'],
  ['a mini-program', custom({ customType: 208 }), '[小程序]'],
  [
    'a refused message',
    custom({ customType: 910, data: {} }),
    '消息已发出，但被对方拒收了',
    'The message has been sent but rejected by the recipient',
  ],
  [
    'a message to no friend',
    custom({ customType: 911, data: {} }),
    '开启了好友验证，你还不是他的好友 ',
    ' enabled friend verification. You are not their friend yet.',
  ],
  ['a removed sender', custom({ customType: 912 }), '你已被移出群聊', 'You have been removed from the group'],
  ['a dismissed group', custom({ customType: 913 }), '群已经解散', 'The group has been disbanded'],
  ['somebody’s pin', custom({ customType: 914, text: '周六' }), '置顶了一条消息'],
  ['my pin', custom({ customType: 914, text: '周六' }, { sendID: ME }), '你置顶了一条消息'],
  ['a new administrator', custom({ customType: 1505, text: '已将小刚添加为管理员' }), '已将小刚添加为管理员'],
  ['an unnamed new administrator', custom({ customType: 1505 }), '已将某人添加为管理员'],
  ['an unnamed former administrator', custom({ customType: 1506 }), '已将某人移出管理员'],
  ['a call', custom({ customType: 200, data: {} }), ...UNSUPPORTED],
  [
    'a call record',
    custom({ customType: 901, data: { state: 'hangup', duration: 11 } }),
    '通话时长 00:11',
    'Call Duration: 00:11',
  ],
  ['a call record without an end', custom({ customType: 901, data: {} }), ...UNSUPPORTED],
  ['a meeting share', custom({ customType: 905, data: {} }), '[会议分享]'],
  ['a payload that is no JSON', custom('hello'), ...UNSUPPORTED],
  ['a payload that is no object', custom('null'), ...UNSUPPORTED],

  [
    'new friends',
    notice(1201, {}),
    '你们已成为好友，可以开始聊天了',
    'You are now friends and can start chatting',
  ],
  ['a system notice', notice(1400, { text: '今晚维护' }), '今晚维护'],
  ['a new group', notice(1501, { opUser: me }), '你 创建了群聊', 'You created a group'],
  [
    'new group information',
    notice(1502, { opUser: hong, group: {} }),
    '小红 修改了群资料',
    '小红 modified group information',
  ],
  ['an announcement among the information', notice(1502, { opUser: hong, group }), '周六 集合'],
  ['a member who quit', notice(1504, { quitUser: gang }), '小刚 退出了群聊', '小刚 quit the group'],
  [
    'a new owner',
    notice(1507, { opUser: hong, newGroupOwner: gang }),
    '小红 将群管理权限转让给了 小刚',
    '小红 transferred group management authority to 小刚',
  ],
  [
    'removed members',
    notice(1508, { opUser: hong, kickedUserList: [me, gang] }),
    '你、小刚 被 小红 移出群聊',
    'You、小刚 was removed from the group by 小红',
  ],
  [
    'invited members',
    notice(1509, { opUser: hong, invitedUserList: [gang] }),
    '小红 邀请 小刚 加入群聊',
    '小红 invited 小刚 to join the group',
  ],
  [
    'an invitation that names nobody',
    notice(1509, { opUser: hong, invitedUserList: null }),
    '小红 邀请  加入群聊',
    '小红 invited  to join the group',
  ],
  ['a new member', notice(1510, { entrantUser: gang }), '小刚 加入群聊', '小刚 joined the group'],
  ['the end of a group', notice(1511, { opUser: hong }), '小红 解散了群聊', '小红 dismissed the group'],
  [
    'a muted member',
    notice(1512, { opUser: hong, mutedUser: gang, mutedSeconds: 3725 }),
    '小刚 被 小红 禁言1小时2分钟5秒',
    '小刚 was muted by 小红 for 1hours2minute5seconds',
  ],
  [
    'an unmuted member',
    notice(1513, { opUser: hong, mutedUser: me }),
    '你 被 小红 取消了禁言',
    'You had their mute canceled by 小红',
  ],
  ['a muted group', notice(1514, { opUser: hong }), '小红 开起了群禁言', '小红 enabled group mute'],
  ['an unmuted group', notice(1515, { opUser: hong }), '小红 关闭了群禁言', '小红 disabled group mute'],
  [
    'a new name of a member',
    notice(1516, { opUser: hong }),
    '小红 编辑了自己的群成员资料',
    '小红 edited their group member profile',
  ],
  ['an announcement', notice(1519, { opUser: hong, group }), '周六 集合'],
  [
    'a new name of a group',
    notice(1520, { opUser: hong, group }),
    '小红 修改了群名称为 爬山',
    '小红 modified the group name 爬山',
  ],
  ['burning on', notice(1701, { isPrivate: true }), '已开启阅后即焚', 'Enable self-destructing messages'],
  ['burning off', notice(1701, { isPrivate: false }), '已关闭阅后即焚', 'Disable self-destructing messages'],
  ['an unknown notice', notice(1503, { opUser: hong }), ...UNSUPPORTED],
  ['a notice that names nobody', notice(1501, {}), ...UNSUPPORTED],
  ['my revoke', revoked({ revokerID: ME }), '你撤回了一条消息', 'You withdrew a message'],
  [
    'my message revoked by another',
    { ...revoked({ revokerID: '1002', revokerNickname: '小红' }), sendID: ME },
    '小红撤回了一条消息',
    '小红 withdrew a message',
  ],
]

// The same message is summed up twice, with only the language changed in between. This also proves
// that texts are looked up at each call and not kept from the first one. A row without an English
// form must give the Chinese one again.
it.each(SUMMARIES)('sums up %s', async (_, message, zh, en = zh) => {
  expect(messageSummary(message, ME)).toBe(zh)
  await speak('en')
  expect(messageSummary(message, ME)).toBe(en)
})

// The sentence begins with a gap, so splitting it leaves an empty first piece, which must not
// appear. Separators have no member, while 你 keeps the member with the real ID, so that a tap can
// open the right profile.
it('keeps the people of a notice beside their names', () => {
  const parts = noticeParts(notice(1508, { opUser: hong, kickedUserList: [me, gang] }), ME)
  expect(parts?.map(({ text, member }) => [text, member?.userID])).toEqual([
    ['你', '1001'],
    ['、', undefined],
    ['小刚', '1003'],
    [' 被 ', undefined],
    ['小红', '1002'],
    [' 移出群聊', undefined],
  ])
})

// A plain text, a notice without a sentence and a revoke all have no entry among the sentences.
// Callers rely on null here, not on an empty text, to tell that there is no notice.
it.each([message(101, { textElem: { content: '好' } }), notice(1503, {}), revoked({ revokerID: ME })])(
  'has no notice text for a message of type $contentType',
  (message) => expect(noticeText(message, ME)).toBeNull(),
)

// Roles 100 and 60 count as managers, 20 and 0 don't. The long line with both names appears only
// if a manager takes back a message and it isn't their own. So the owner's own message in the
// second row gets the short line in spite of role 100.
it.each([
  ['my own', { revokerID: ME, revokerRole: 20 }, '你撤回了一条消息'],
  ['my own as the owner', { revokerID: ME, revokerRole: 100 }, '你撤回了一条消息'],
  ['mine by an administrator', { revokerID: '1002', revokerRole: 60 }, '小红 撤回了 小明 的消息'],
  ['another’s in a single chat', { revokerID: '1002', revokerRole: 0 }, '小红撤回了一条消息'],
])('tells who took back a message: %s', (_, info, text) => {
  // Going through the notice gives revokedText details that were written as JSON and parsed again,
  // with ME as the author of the message.
  const detail = revoked({ revokerNickname: '小红', ...info }).notificationElem!.detail
  expect(revokedText(JSON.parse(detail), ME)).toBe(text)
})

// In a chat the line names the person, unlike the summary of the same message, which says only
// 置顶了一条消息.
it('names who pinned a message', () => {
  expect(pinnedText(custom({ customType: 914 }), ME)).toBe('小红 置顶了一条消息')
  expect(pinnedText(custom({ customType: 914 }, { sendID: ME }), ME)).toBe('你置顶了一条消息')
})

// Only the two states of a call that was hung up show the duration: 65 seconds are 01:05. The
// others ignore it. 'toString' is a name that every plain object inherits, so it makes sure that a
// state is not looked up among inherited properties.
it.each([
  ['hangup', '通话时长 01:05'],
  ['beHangup', '通话时长 01:05'],
  ['cancel', '已取消'],
  ['beCanceled', '对方已取消'],
  ['reject', '已拒绝'],
  ['beRejected', '对方已拒绝'],
  ['timeout', '超时无响应'],
  ['networkError', '网络异常'],
  ['toString', null],
])('tells how a call ended: %s', (state, text) => {
  const record = custom({ customType: 901, data: { state, duration: 65, type: 'audio' } })
  expect(callRecordText(parseCustomMessage(record)!)).toBe(text)
})

// A payload that can't be parsed must give false and not throw.
it('knows a red envelope', () => {
  expect(isRedEnvelopeType(custom({ customType: 207 }))).toBe(true)
  expect(isRedEnvelopeType(custom('no JSON'))).toBe(false)
})

// Units with a count of zero are left out, so 600 has no seconds and 90000, which is 86400 + 3600,
// ends with the hour. No time at all gives an empty text.
it.each([
  [0, ''],
  [600, '10分钟'],
  [3725, '1小时2分钟5秒'],
  [90_000, '1天1小时'],
])('says a mute of %i s as "%s"', (seconds, text) => expect(mutedTime(seconds)).toBe(text))

// Guards the border at one hour: exactly 3600 seconds are still written as 60:00, and the hours
// appear from 3601 on.
it.each([
  [5, '00:05'],
  [65, '01:05'],
  [3600, '60:00'],
  [3601, '01:00:01'],
  [3660, '01:01:00'],
])('writes a call of %i s as %s', (seconds, text) =>
  expect(callResultText('hangup', seconds)).toBe(`通话时长 ${text}`),
)
