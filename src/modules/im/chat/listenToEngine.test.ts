/*
 * Opens chats on the user's own device and checks that they follow what happens elsewhere:
 * messages, receipts, mentions, names, group roles and cleared history. `ming` is that device,
 * signed in as 1001, and `hong` a second one, signed in as 1002; both are set up anew before each
 * test. Changes are made either through a device or directly in `server.world`, as if somebody
 * else had made them. They reach the chat later, so the tests mostly wait with `when` or
 * `vi.waitFor` before they compare.
 */
import { type ImDevice, imDevice, imSwitches, ownDevice, wakePhones } from '@tests/imDevice'
import { openChat } from '@tests/openChat'
import { server } from '@tests/server'
import { when } from '@tests/when'
import { beforeEach, expect, it, vi } from 'vitest'
import { groupProfileOf } from '@/modules/im/records/groups/groupProfileOf'
import { imEngine } from '@/platform/im_engine'
import type { Message } from '@/platform/im_engine/records'
import type { ChatController } from './ChatController'

const HONG = { userID: '1002' }
const HIKING = { groupID: '1680000001' }

let ming: ImDevice
let hong: ImDevice

beforeEach(async () => {
  ming = await ownDevice()
  hong = await imDevice()
  await ming.enter('1001')
  await hong.enter('1002')
})

/**
 * `to` is seen from the sender: what `hong` writes to 1001 appears in the chat that `ming` has
 * opened with 1002.
 */
const write = async (from: ImDevice, text: string, to: { userID?: string; groupID?: string }) =>
  from.sendMessage({ message: await from.createTextMessage(text), ...to })
const textOf = ({ textElem }: Message) => textElem?.content
/**
 * Needs a list with at least one message, and throws on an empty one.
 */
const lastText = ({ messageList }: ChatController) => textOf(messageList.all.at(-1)!)

it('shows what its own people write, on each of the chats that lie one over the other', async () => {
  const below = await openChat(HONG)
  const group = await openChat(HIKING)
  const above = await openChat(HONG)
  await write(hong, '一', { userID: '1001' })
  await write(hong, '二', HIKING)
  // A second phone of the same account: its message has the user himself as sender, so the chat
  // must be recognised by the receiver.
  const otherPhone = await imDevice()
  await otherPhone.enter('1001')
  await write(otherPhone, '三', HONG)
  await when(() => lastText(above) === '三' && lastText(below) === '三')
  // The lower chat ends in 一 and 三 with nothing between them: 二 went to the group alone.
  expect([lastText(group), below.messageList.all.slice(-2).map(textOf)]).toEqual(['二', ['一', '三']])

  // Leaving must end the following for this chat only; the one below shows the same conversation
  // and goes on.
  above.leave()
  await write(hong, '四', { userID: '1001' })
  await when(() => lastText(below) === '四')
  expect(lastText(above)).toBe('三')
})

it('catches up after a time without a link', async () => {
  const chat = await openChat(HONG)
  const before = chat.messageList.all.slice()
  // Away from the newest message, the chat counts what arrives; hence the 3 at the end.
  chat.messageController.atNewest = false
  // The wait for the event begins before the link is cut, so that it can't be missed.
  const lost = ming.next('connectFailed')
  imSwitches.link('1001', false)
  await lost
  for (const text of ['一', '二', '三']) await write(hong, text, { userID: '1001' })
  imSwitches.link('1001', true)
  wakePhones()
  await when(() => lastText(chat) === '三')
  // The old messages must keep their places, and the three that were missed follow in their order,
  // none of them twice.
  expect(chat.messageList.all.slice(0, before.length)).toEqual(before)
  expect(chat.messageList.all.slice(before.length).map(textOf)).toEqual(['一', '二', '三'])
  expect(chat.messageController.newMessageCount).toBe(3)
})

it('reads the conversation when a message is seen, and shows that the peer has read', async () => {
  const chat = await openChat(HONG)
  await write(hong, '看到回我', { userID: '1001' })
  await when(() => lastText(chat) === '看到回我')
  // Asked for before the message is marked, or the receipt could pass unheard.
  const receipt = hong.next('messagesRead')
  chat.messageController.markMessageAsRead(chat.messageList.all.at(-1)!)
  // Compared without a wait: on this side the message counts as read at once, before the peer has
  // the receipt.
  expect(chat.messageList.all.at(-1)).toMatchObject({ isRead: true })
  expect(await receipt).toMatchObject({ userID: '1001' })

  await chat.sendMessage(await imEngine.createTextMessage('看到了'))
  // A message of one's own starts unread and turns only when the peer has read the conversation.
  expect(chat.messageList.all.at(-1)).toMatchObject({ isRead: false })
  await hong.markAsRead(chat.conversationInfo.conversationID)
  await when(() => chat.messageList.all.at(-1)!.isRead)
})

it('takes mentions away as it opens, and those that have come since as it closes', async () => {
  const mentions = async () => (await ming.getConversations([`gr_${HIKING.groupID}`]))[0]!.groupAtType
  // The test world starts with a mention waiting; without it, the zero after opening would prove
  // nothing.
  expect(await mentions()).toBeGreaterThan(0)
  const chat = await openChat(HIKING)
  await vi.waitFor(async () => expect(await mentions()).toBe(0))
  const mention = { atUserID: '1001', groupNickname: '小明' }
  const message = await hong.createAtTextMessage({
    text: '@小明 ',
    atUserIDList: [mention.atUserID],
    atUserInfoList: [mention],
  })
  await hong.sendMessage({ message, ...HIKING })
  // A mention that comes while the chat is open is still there now, so the zero after `leave` is
  // the work of closing.
  await when(() => chat.conversationInfo.groupAtType > 0)
  chat.leave()
  await vi.waitFor(async () => expect(await mentions()).toBe(0))
})

it('follows names and faces', async () => {
  const chat = await openChat(HONG)
  const theirs = chat.messageList.all.find(({ sendID }) => sendID === '1002')!
  await ming.setFriendRemark({ userID: '1002', remark: '红姐' })
  await when(() => chat.nickname === '红姐')
  // The remark becomes the chat's title, while the sender's name stays the nickname they chose.
  expect(chat.people.getNewestNickname(theirs)).toBe('小红')

  const group = await openChat(HIKING)
  await hong.setGroupMemberInfo({ ...HIKING, userID: '1002', nickname: '领队' })
  await ming.setGroupInfo({ ...HIKING, groupName: '周日爬山' })
  await when(() => group.nickname === '周日爬山')
  // The same message serves for both chats, as the sender is what counts: 1002 is 小红 in the single
  // chat and 领队 in the group.
  expect(group.people.getNewestNickname(theirs)).toBe('领队')
  group.leave()
  // This chat is opened after the change was reported, so it has to learn the name by itself.
  const again = await openChat(HIKING)
  await when(() => again.people.getNewestNickname(theirs) === '领队')
})

it('knows who may write in a group', async () => {
  // The user hands the group over first, so that the rules for ordinary members apply to him.
  server.world.im.groups.transfer('1001', { ...HIKING, userID: '1002' })
  const { groupController, inputController } = await openChat(HIKING)
  await when(() => groupController.ownerAndAdmin.length > 0)
  expect([groupController.isAdminOrOwner, groupController.memberCount, groupController.muteText]).toEqual([
    false,
    3,
    '',
  ])

  await hong.changeGroupMute({ ...HIKING, mute: true })
  await when(() => groupController.muteText === '已开启群禁言，不可发送消息')
  // With both mutes in force, the text about the user's own goes before that about the group.
  await hong.changeGroupMemberMute({ ...HIKING, userID: '1001', seconds: 60 })
  await when(() => groupController.muteText === '您已被群禁言，不可发送消息')
  // Zero seconds lift the user's own mute. The group's is never lifted here, so `isMute` must turn
  // false because he becomes an admin.
  await hong.changeGroupMemberMute({ ...HIKING, userID: '1001', seconds: 0 })
  await hong.setGroupMemberInfo({ ...HIKING, userID: '1001', roleLevel: 60 })
  await when(() => groupController.isAdmin && !groupController.isMute)
  expect(groupController.ownerAndAdmin.map(({ userID }) => userID)).toContain('1001')

  // Something is typed first, to show that being removed from the group empties the field.
  inputController.field.set('再见')
  await hong.kickGroupMember({ ...HIKING, userIDList: ['1001'], reason: '' })
  await when(() => groupController.isInvalidGroup)
  expect(inputController.field.text).toBe('')
  // A chat opened only after the removal has heard no event and must still find out.
  expect((await openChat(HIKING)).groupController.isInvalidGroup).toBe(true)
})

it('knows a group whose managers and name have changed, also after a time outside it', async () => {
  const { groups } = server.world.im
  const chat = await openChat(HIKING)
  const managers = () => chat.groupController.ownerAndAdmin.map(({ userID }) => userID)
  await when(() => managers().join() === '1001,1002')
  // 1002 leaves of their own accord, and a manager who has left must not stay in the list.
  groups.quit('1002', HIKING.groupID)
  await when(() => managers().join() === '1001')

  groups.transfer('1001', { ...HIKING, userID: '1003' })
  groups.kick('1003', { ...HIKING, userIDList: ['1001'] })
  await when(() => chat.groupController.isInvalidGroup)
  // Renamed while the user is outside the group, so the new name has to come with his return.
  groups.edit('1003', { ...HIKING, groupName: '周日爬山' })
  groups.invite('1003', { ...HIKING, userIDList: ['1001'], reason: '' })
  await when(() => !chat.groupController.isInvalidGroup && chat.nickname === '周日爬山')
  // Waited for separately, as the managers may come later than the name.
  await when(() => managers().join() === '1003')
})

it('knows the managers of a group that the user enters again at once after leaving it', async () => {
  const { groups } = server.world.im
  const chat = await openChat(HIKING)
  await when(() => chat.groupController.ownerAndAdmin.length > 0)
  groups.transfer('1001', { ...HIKING, userID: '1003' })
  groups.kick('1003', { ...HIKING, userIDList: ['1001'] })
  await when(() => chat.groupController.isInvalidGroup)

  const { isJoinedGroup } = imEngine
  let answer = () => {}
  // Holds back the result of the next question about membership until `answer` is called, so that
  // it comes after the invitation.
  vi.spyOn(imEngine, 'isJoinedGroup').mockImplementationOnce(async (id) => {
    const isJoined = await isJoinedGroup(id)
    await new Promise<void>((resolve) => {
      answer = resolve
    })
    return isJoined
  })
  void groupProfileOf(HIKING.groupID).load()
  groups.invite('1003', { ...HIKING, userIDList: ['1001'], reason: '' })
  // The list must first become empty, or the managers from before the removal would satisfy the
  // last wait.
  await when(() => chat.groupController.ownerAndAdmin.length === 0)
  answer()
  await when(() => chat.groupController.ownerAndAdmin.length > 0)
})

it('empties itself when its history is cleared', async () => {
  const chat = await openChat(HONG)
  await imEngine.clearConversation(chat.conversationInfo.conversationID)
  await vi.waitFor(() => expect(chat.messageList.length).toBe(0))
})

// 一 is cleared by its `seq`, and 二 is sent after it, so only 二 may remain. Without a link the
// phone learns of the message, the clearing and the later message together when it is back.
it.each([true, false])(
  'forgets what another phone has cleared, though somebody has written since (online: %s)',
  async (isOnline) => {
    const chat = await openChat(HONG)
    if (!isOnline) await ming.goOffline()
    const { seq } = await write(hong, '一', { userID: '1001' })
    const { messages } = server.world.im
    messages.clear('1001', { conversationID: chat.conversationInfo.conversationID, seq, isDeleted: false })
    const message = { clientMsgID: crypto.randomUUID(), contentType: 101, textElem: { content: '二' } }
    messages.send('1002', { message, userID: '1001' })
    if (!isOnline) await ming.goOnline()
    await vi.waitFor(() => expect(chat.messageList.all.map(textOf)).toEqual(['二']))
  },
)

it('knows after a time without a link that a message from another phone has been read', async () => {
  const chat = await openChat(HONG)
  await ming.goOffline()
  const { im } = server.world
  const message = { clientMsgID: crypto.randomUUID(), contentType: 101, textElem: { content: '在吗' } }
  const { seq } = im.messages.send('1001', { message, ...HONG })
  // The message is both sent and read on the server while this phone is offline, so no receipt can
  // reach it then.
  im.messages.markRead('1002', { conversationID: chat.conversationInfo.conversationID, seq })
  await ming.goOnline()
  // Compared without a wait: once `goOnline` has ended, the message and its read state must both
  // be there.
  expect(chat.messageList.all.at(-1)).toMatchObject({ textElem: { content: '在吗' }, isRead: true })
})
