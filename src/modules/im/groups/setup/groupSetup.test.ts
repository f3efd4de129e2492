import { imDevice } from '@tests/imDevice'
import { openPage } from '@tests/openPage'
import { server } from '@tests/server'
import { signInPhone } from '@tests/signInPhone'
import { when } from '@tests/when'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import * as dialogs from '@/design/dialog/askToConfirm'
import { MessagingQuestion } from '@/design/dialog/MessagingQuestion'
import { feedback } from '@/design/overlay/feedback'
import { ConversationController } from '@/modules/im/records/conversations/ConversationController'
import { ImError, imEngine } from '@/platform/im_engine'
import { ErrorCode, groupConversationID, SessionType } from '@/platform/im_engine/codes'
import { nav } from '@/platform/navigation'
import { find } from '@/platform/registry'
import { EditGroupNameController } from '../edit_name/EditGroupNameController'
import { StillNotifyController } from '../still_notify/StillNotifyController'
import { GroupSetupController } from './GroupSetupController'

const [ming, hong, gang] = ['1001', '1002', '1003']
const groupID = '1680000001'
const conversationID = groupConversationID(groupID)

const groups = () => server.world.im.groups
const toast = () => feedback.shown?.text
const openPages = () => nav.stack.map(({ name }) => name)

async function openSetup(userID: string) {
  await signInPhone(userID)
  const conversationInfo = await imEngine.getConversationWith({
    sourceID: groupID,
    sessionType: SessionType.group,
  })
  const setup = await openPage(GroupSetupController, '/group_chat_setup', { conversationInfo })
  await when(() => setup.group.memberList.length > 0 && setup.group.isJoinedGroup === true)
  return setup
}

beforeEach(() => {
  nav.backTo('/')
})
afterEach(() => vi.restoreAllMocks())

it('shows a switch at once here and in the list, keeps it for all phones, and takes back what failed', async () => {
  const setup = await openSetup(ming)
  const tablet = await imDevice()
  await tablet.enter(ming)
  const conversation = find(ConversationController).conversationOf(setup.conversationInfo)
  const heard = tablet.next('conversationChanged', ([changed]) => changed!.ex.includes('stillNotifyAtMe'))

  const folding = setup.setConversationFolded(true)
  const muting = setup.setNotDisturb(true)
  const still = await openPage(StillNotifyController, '/group_still_notify', {
    conversationInfo: setup.conversationInfo,
  })
  const notifying = still.set('stillNotifyAtMe', false)
  expect([setup.isConversationFolded, setup.isNotDisturb, conversation.isFolded]).toEqual([true, true, true])
  await Promise.all([folding, muting, notifying])
  expect(toast()).toBe('已折叠该聊天')
  const [info] = await heard
  expect([info!.recvMsgOpt, JSON.parse(info!.ex)]).toEqual([
    2,
    { isFolded: true, userID: ming, groupID, stillNotifyAtMe: false },
  ])

  // A value that another phone has set in `ex` is kept by the next change here.
  const ex = JSON.stringify({ ...JSON.parse(info!.ex), theme: 'dark' })
  await tablet.setConversation({ conversationID, req: { ex } })
  await when(() => setup.conversationInfo.ex === ex)
  await setup.setConversationFolded(false)
  expect(JSON.parse(setup.conversationInfo.ex)).toMatchObject({ isFolded: false, theme: 'dark' })

  vi.spyOn(imEngine, 'setConversation').mockRejectedValueOnce(new ImError(ErrorCode.noLink))
  const pinning = setup.setConversationPinned(true)
  expect(setup.conversationInfo.isPinned).toBe(true)
  await pinning
  expect([setup.conversationInfo.isPinned, toast()]).toEqual([false, '设置失败'])
})

it('follows up to four members of a muted group', async () => {
  const { conversationInfo } = await openSetup(ming)
  const still = await openPage(StillNotifyController, '/group_still_notify', { conversationInfo })
  const names = () => still.config.members.map(({ nickname }) => nickname)
  const members = await imEngine.getGroupMembersInfo({ groupID, userIDList: [hong, gang] })

  const opened = vi.spyOn(nav, 'to').mockResolvedValue(undefined as never)
  still.addMembers()
  expect(opened).toHaveBeenLastCalledWith('/group_member_list', {
    groupID,
    opType: 'followNotify',
    maxSelCount: 4,
    excludeUserIDs: [ming],
  })
  nav.top!.hear('/group_member_list', members)
  await vi.waitFor(() => expect(names()).toEqual(['小红', '小刚']))
  await still.removeMember(members[0]!)
  expect(names()).toEqual(['小刚'])
  const { ex } = find(ConversationController).conversationOf(conversationInfo).info
  const [kept] = JSON.parse(ex).stillNotifyMembers
  expect(Object.keys(kept).join(' ')).toBe(
    'groupID userID roleLevel joinTime nickname faceURL ex joinSource operatorUserID muteEndTime appManagerLevel inviterUserID',
  )

  nav.top!.hear('/group_member_list', [
    members[0],
    ...['1', '2'].map((userID) => ({ ...members[0], userID })),
  ])
  await vi.waitFor(() => expect(names()).toHaveLength(4))
  still.addMembers()
  expect([toast(), opened.mock.calls.length]).toEqual(['最多关注4个群成员', 1])
})

it('knows at any time who the user is in the group', async () => {
  const { group } = await openSetup(hong)
  const becomes = (...rights: (boolean | null)[]) =>
    vi.waitFor(() => expect([group.isJoinedGroup, group.isOwner, group.isAdmin]).toEqual(rights))
  await becomes(true, false, true)
  groups().transfer(ming, { groupID, userID: hong })
  await becomes(true, true, false)
  groups().transfer(hong, { groupID, userID: ming })
  await becomes(true, false, false)
  groups().kick(ming, { groupID, userIDList: [gang] })
  await when(() => group.memberList.length === 2 && group.groupInfo?.memberCount === 2)
  groups().kick(ming, { groupID, userIDList: [hong] })
  await becomes(false, false, false)
})

it('keeps a change that arrives while an older record is being read', async () => {
  const { group } = await openSetup(ming)
  const { getGroupsInfo } = imEngine
  let finish = () => {}
  vi.spyOn(imEngine, 'getGroupsInfo').mockImplementationOnce(async (ids) => {
    const old = await getGroupsInfo(ids)
    await new Promise<void>((resolve) => {
      finish = resolve
    })
    return old
  })
  const reading = group.load()
  await vi.waitFor(() => expect(imEngine.getGroupsInfo).toHaveBeenCalled())
  groups().edit(hong, { groupID, groupName: '周日爬山' })
  await when(() => group.groupInfo?.groupName === '周日爬山')
  finish()
  await reading
  await when(() => group.groupInfo?.groupName === '周日爬山')
})

it('says who can’t be invited', async () => {
  const setup = await openSetup(ming)
  const people = [hong, '1011', '1012'].map((userID) => ({
    userID,
    nickname: userID,
    faceURL: '',
    remark: '',
  }))
  vi.spyOn(nav, 'to').mockResolvedValue(people as never)
  await setup.addMember()
  expect(toast()).toBe('无法邀请1011、1012')
})

it('takes friends in without a word, though the operator doesn’t hear of them', async () => {
  const yue = '1012'
  server.world.im.friends.befriend(yue, ming)
  const setup = await openSetup(ming)
  vi.spyOn(nav, 'to').mockResolvedValue([{ userID: yue, nickname: '', faceURL: '', remark: '' }] as never)
  const warned = vi.spyOn(console, 'warn').mockImplementation(() => {})
  server.switches.fail('/api/app/im/webhook')
  feedback.dismiss()
  await setup.addMember()
  await vi.waitFor(() => expect(warned).toHaveBeenCalled())
  expect([groups().get(groupID).members.has(yue), toast()]).toEqual([true, undefined])
})

it('leaves, ends or only clears a group, by who the user is there', async () => {
  const ask = vi.spyOn(dialogs, 'askToConfirm').mockResolvedValue(true)
  const member = await openSetup(gang)
  await member.quitGroup()
  expect([ask.mock.lastCall, groups().get(groupID).members.has(gang), openPages()]).toEqual([
    [{ look: MessagingQuestion, message: '退出群聊后将不再接收此群聊信息。' }],
    false,
    ['/'],
  ])

  const owner = await openSetup(ming)
  vi.spyOn(imEngine, 'clearConversation').mockRejectedValueOnce(new Error('No network'))
  await expect(owner.clearGroupMessages()).rejects.toThrow('No network')
  await owner.quitGroup()
  expect(ask).toHaveBeenLastCalledWith({
    look: MessagingQuestion,
    message: '解散群聊后将失去和群成员的联系。',
  })
  await when(() => owner.group.isJoinedGroup === false)

  await owner.quitGroup()
  expect(ask).toHaveBeenCalledTimes(3)
  const { messageList } = await imEngine.getHistory({ conversationID, count: 20 })
  expect(messageList).toEqual([])
})

it('names the group with its picture, and the user in it, and says what is too long', async () => {
  const setup = await openSetup(ming)
  const confirm = vi.spyOn(dialogs, 'askToConfirm').mockResolvedValueOnce(false).mockResolvedValue(true)
  const ofGroup = await openPage(EditGroupNameController, '/edit_group_name', {
    groupID,
    type: 'groupNickname',
  })
  expect([ofGroup.name, ofGroup.faceURL]).toEqual(['周末爬山', setup.group.groupInfo!.faceURL])
  ofGroup.name = '⛰️'.repeat(9)
  await ofGroup.save()
  expect([toast(), confirm.mock.calls.length]).toEqual(['群名称不能超过15个字符', 0])
  ofGroup.name = ' 周日爬山 '
  await ofGroup.save()
  expect(setup.group.groupInfo!.groupName).toBe('周末爬山')
  // Somebody else changes the group's picture meanwhile. It must stay.
  groups().edit(hong, { groupID, faceURL: '/media/group/new.svg' })
  await when(() => ofGroup.faceURL === '/media/group/new.svg')
  await Promise.all([ofGroup.save(), ofGroup.save()])
  expect([toast(), openPages().at(-1), confirm.mock.calls.length]).toEqual([
    '设置成功',
    '/group_chat_setup',
    2,
  ])
  expect(setup.group.groupInfo).toMatchObject({ groupName: '周日爬山', faceURL: '/media/group/new.svg' })

  const own = await openPage(EditGroupNameController, '/edit_group_name', {
    groupID,
    type: 'myGroupMemberNickname',
  })
  own.name = '队长'
  await own.save()
  expect(setup.group.myGroupMembersInfo!.nickname).toBe('队长')
})

it('opens no member’s profile where the group keeps them to itself', async () => {
  const { group, viewMemberInfo } = await openSetup(gang)
  const to = vi.spyOn(nav, 'to').mockResolvedValue(undefined as never)
  group.groupInfo = { ...group.groupInfo!, lookMemberInfo: 1 }
  viewMemberInfo.call({ group } as never, group.memberList[0]!)
  expect(to).not.toHaveBeenCalled()
})
