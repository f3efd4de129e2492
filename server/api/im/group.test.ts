import { server } from '@tests/server'
import { expect, it } from 'vitest'
import { Apis } from '@/api/Apis'
import { Http } from '@/api/Http'

const [ming, gang, mei] = ['1001', '1003', '1004']
const groupID = '1680000001'
const signIn = (id: string) => Http.changeAuth(server.world.sessions.start(id).token)

it('tells everybody only whether he himself is kept out of a group', async () => {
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
