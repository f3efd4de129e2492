import { server } from '@tests/server'
import { expect, it } from 'vitest'
import { Apis } from '@/api/Apis'
import { Http } from '@/api/Http'

const [ming, hong, gang, mei] = ['1001', '1002', '1003', '1004']
const groupID = '1680000001'
const signIn = (id: string) => Http.changeAuth(server.world.sessions.start(id).token)

it('tells everybody only whether they are kept out of a group themselves', async () => {
  server.world.im.groups.block(ming, { groupID, userIDList: [mei] })
  signIn(gang)
  expect(await Apis.imGroupInBlack({ groupID, userID: mei })).toBe(false)
  signIn(mei)
  expect(await Apis.imGroupInBlack({ groupID, userID: gang })).toBe(true)
})

it('hears of new members from members alone', async () => {
  const tell = (userID: string) =>
    Apis.imWebhookCallback({ groupID, userID, callbackCommand: 'callbackAfterJoinGroupCommand' })
  signIn(ming)
  await tell(gang)
  await expect(tell(mei)).rejects.toThrow('操作失败，请重试')
  signIn(mei)
  await expect(tell(gang)).rejects.toThrow('操作失败，请重试')
})

it('lets only the owner see and shorten the blacklist of a group, and managers add lower roles', async () => {
  const lists = async () => (await Apis.imGroupGetGroupBlackList({ page: 1, size: 20, groupID })).list
  const refused = '操作失败，请重试'
  signIn(hong)
  await Apis.imGroupSetGroupBlack({ groupID, userIDList: [mei] })
  await expect(Apis.imGroupSetGroupBlack({ groupID, userIDList: [ming] })).rejects.toThrow(refused)
  await expect(lists()).rejects.toThrow(refused)
  await expect(Apis.imGroupCancelGroupBlack({ groupID, userIDList: [mei] })).rejects.toThrow(refused)
  signIn(gang)
  await expect(Apis.imGroupSetGroupBlack({ groupID, userIDList: [mei] })).rejects.toThrow(refused)
  signIn(ming)
  expect(await lists()).toMatchObject([{ userID: mei, nickname: '小美' }])
  await Apis.imGroupCancelGroupBlack({ groupID, userIDList: [mei] })
  expect(await lists()).toEqual([])
})

it('finds members for members alone', async () => {
  const find = () => Apis.imGroupGetGroupMemberInfoByNickname({ nickname: '刚', groupId: groupID })
  signIn(ming)
  expect(await find()).toMatchObject([{ userID: gang }])
  signIn(mei)
  await expect(find()).rejects.toThrow('操作失败，请重试')
})
