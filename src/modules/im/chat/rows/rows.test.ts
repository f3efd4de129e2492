/*
 * Checks, table by table, the functions behind the chat's rows: which view a message gets, how
 * large its picture is, where a long text is folded, what a quote says and which hint a custom
 * message becomes. The helpers build messages from a content type and the few fields that a case
 * needs. No case renders a component.
 */
import { expect, it, vi } from 'vitest'
import { conversationInfoSchema, type Message, messageSchema } from '@/platform/im_engine/records'
import { ChatController } from '../ChatController'
import { contentOf } from './contentOf'
import { customHint } from './hints/customHint'
import { pictureBox } from './media/pictureBox'
import { quoteWords } from './quote/quoteWords'
import { foldedText } from './text/foldedText'

/**
 * Parsing through the schema lets a case name only what matters to it. `fields` is spread last, so
 * it can replace the sender as well.
 */
const message = (contentType: number, fields: object = {}): Message =>
  messageSchema.parse({ contentType, sendID: '1002', senderNickname: '小红', ...fields })
/**
 * The payload travels as a JSON string, so its types survive: `customType` 206 gets the gift's
 * view, while the string '206' gets none.
 */
const custom = (payload: unknown, fields: object = {}) =>
  message(110, { customElem: { data: JSON.stringify(payload) }, ...fields })
/**
 * `detail` is passed on as it is, so a case can also hand over a string that is no JSON.
 */
const notice = (contentType: number, detail: string) => message(contentType, { notificationElem: { detail } })
const announcement = notice(1519, '{"group": {"notification": "周六集合"}}')

/** Without a view, the message is a line in the middle. */
const VIEWS: [kind: string, message: Message, view?: string, inBubble?: boolean][] = [
  ['a text', message(101), 'ChatText', true],
  ['a picture', message(102), 'ChatPictureView'],
  ['a voice', message(103), 'ChatVoiceView', true],
  ['a video', message(104), 'ChatVideoView'],
  ['a file', message(105), 'ChatFileView', true],
  ['a mention', message(106), 'ChatText', true],
  ['a card', message(108), 'ChatCardView'],
  ['a place', message(109, { locationElem: { latitude: 30.2, longitude: 120.1 } }), 'ChatLocationView'],
  ['a place without coordinates', message(109, { locationElem: {} }), 'UnsupportedText', true],
  ['a quote', message(114), 'ChatText', true],
  ['a sticker', message(115), 'ChatStickerView'],
  ['a kind from a newer version', message(120), 'UnsupportedText', true],
  ['a meeting invitation', custom({ customType: 205 }), 'ChatMeetingInvitationView'],
  ['a gift', custom({ customType: 206 }), 'ChatTransferGiftView'],
  ['a red envelope', custom({ customType: 207 }), 'ChatRedEnvelopeView'],
  ['a mini-program', custom({ customType: 208 }), 'ChatAppletShareView'],
  ['a meeting share', custom({ customType: 905 }), 'ChatMeetingShareItemView'],
  ['a hint', custom({ customType: 910 })],
  ['a type that is no number', custom({ customType: '206' })],
  ['an announcement', announcement, 'ChatNoticeView'],
  ['an announcement that can’t be read', notice(1519, '周六')],
  ['a notice', notice(1504, '{}')],
]
// Views are compared by their component's `name`, so a renamed view needs its row changed. Rows
// that end early expect undefined: `inBubble` has to be missing there, as `false` would not be
// equal.
it.each(VIEWS)('shows %s', (_, message, view, inBubble) => {
  const content = contentOf(message)
  expect([content?.View.name, content?.inBubble]).toEqual([view, inBubble])
})

// Pairs are width and height. 2000 × 1000 becomes 120 wide and 120 · 1000 / 2000 = 60 high. 1000 ×
// 10,000 would be 1200 high, above the limit of 2 · 120 · 812 / 375 ≈ 520, so it becomes a square.
// 5000 × 100 would be 2.4 high and is raised to 32.
it.each([
  ['a large picture', [2000, 1000], [120, 60]],
  ['a small one', [60, 40], [60, 40]],
  ['a high one', [3000, 4000], [120, 160]],
  ['one that would tower over the chat', [1000, 10_000], [120, 120]],
  ['one that would be a mere line', [5000, 100], [120, 32]],
  ['one smaller than a finger', [8, 8], [32, 32]],
  ['one whose size nobody knows', [0, 0], [120, 120]],
])('gives %s its place', (_, [width, height], box) => {
  // `pictureBox` takes its height limit from the global `screen`, so a fixed one keeps the results
  // the same everywhere.
  vi.stubGlobal('screen', { height: 812 })
  // `Object.values` follows the order of the keys, so the result has to name the width before the
  // height.
  expect(Object.values(pictureBox({ width: width!, height: height! }))).toEqual(box)
})

// Forty lines are joined by 39 breaks, which is what remains of 5000. A text without breaks is cut
// by its characters instead, at 2000.
it.each([
  ['a usual text', '周六\n爬山', '周六\n爬山'],
  ['thousands of lines', '\n'.repeat(5000), '\n'.repeat(39)],
  ['one endless line', '好'.repeat(5000), '好'.repeat(2000)],
])('folds %s', (_, text, shown) => expect(foldedText(text)).toBe(shown))

it.each([
  ['a text', message(101, { textElem: { content: '好' } }), '好'],
  ['a mention', message(106, { atTextElem: { text: '@小明 来' } }), '@小明 来'],
  ['a quote', message(114, { quoteElem: { text: '同意' } }), '同意'],
  ['a file', message(105, { fileElem: { fileName: '路线.pdf' } }), '路线.pdf'],
  ['an announcement', announcement, '周六集合'],
  ['a picture', message(102, { pictureElem: {} }), ''],
])('quotes the words of %s', (_, message, words) => expect(quoteWords(message)).toBe(words))

// A `null` means that there is no hint. The last column is the message's `seq`, 0 if left out:
// type 910 gives its text at 0 and `null` at 7.
it.each([
  ['a call', { customType: 901, data: { state: 'hangup', duration: 65 } }, '通话时长 01:05'],
  ['a refused message', { customType: 910 }, '消息已发出，但被对方拒收了'],
  ['a refusal that somebody has made up', { customType: 910 }, null, 7],
  ['a call that somebody has made up', { customType: 901, data: { state: 'hangup' } }, null, 7],
  ['a message to no friend', { customType: 911 }, '小刚开启了好友验证，你还不是他的好友 '],
  ['a removed sender', { customType: 912 }, '你已被移出群聊'],
  ['a dismissed group', { customType: 913 }, '群已经解散'],
  ['a pin', { customType: 914 }, '小红 置顶了一条消息'],
  ['an unnamed new administrator', { customType: 1505 }, '已将某人添加为管理员'],
  ['a call’s signal', { customType: 200 }, null],
])('tells of %s', (_, payload, text, seq = 0) => {
  // Type 911 names the chat by this `showName`, whereas the pin names the message's sender.
  const chat = new ChatController(conversationInfoSchema.parse({ conversationType: 1, showName: '小刚' }))
  expect(customHint({ chat, message: custom(payload, { seq }) })).toBe(text)
})
