import { randomUUID } from 'node:crypto'
import { server } from '@tests/server'
import { expect, it } from 'vitest'
import { Apis } from '@/api/Apis'
import { Http } from '@/api/Http'

const [ming, hong, gang, mei] = ['1001', '1002', '1003', '1004']
const groupId = '1680000001'
const signIn = (id: string) => Http.changeAuth(server.world.sessions.start(id).token)
const said = (content: string) =>
  server.world.im.messages.send(gang, {
    message: { clientMsgID: randomUUID(), contentType: 101, textElem: { content } },
    groupID: groupId,
  }).clientMsgID

const record = (messageId: string) => ({
  groupId,
  messageId,
  bookmarkType: 101,
  belongUserId: ming,
  content: '我请客',
  message: '{}',
})
const page = async (content?: string) => {
  const { list } = (await Apis.imGroupFeaturedPage({ groupId, page: 1, size: 20, content })) as {
    list: { id: string; content: string; nickName: string }[]
  }
  return list
}

it('keeps once what was really said, for all members', async () => {
  signIn(hong)
  const messageId = said('周六见')
  await Apis.imGroupFeaturedAdd(record(messageId))
  await Apis.imGroupFeaturedAddBatch({ list: [record(messageId), record(randomUUID())] })
  signIn(gang)
  expect(await page('周六见')).toMatchObject([{ content: '周六见', nickName: '小刚' }])
  expect(await page('我请客')).toEqual([])
  server.world.im.messages.revoke(gang, { conversationID: `gr_${groupId}`, clientMsgID: messageId })
  expect(await page('周六见')).toEqual([])
})

it('lets only owner and administrators change them, and only members see them', async () => {
  signIn(gang)
  const messageId = said('周六见')
  const { id } = (await page())[0]!
  const refused = '操作失败，请重试'
  await expect(Apis.imGroupFeaturedAdd(record(messageId))).rejects.toThrow(refused)
  await expect(Apis.imGroupFeaturedAddBatch({ list: [record(messageId)] })).rejects.toThrow(refused)
  await expect(Apis.imGroupFeaturedDelete({ id })).rejects.toThrow(refused)
  signIn(mei)
  await expect(page()).rejects.toThrow(refused)
  await expect(Apis.imGroupFeaturedFindDataDay({ groupId })).rejects.toThrow(refused)
  signIn(ming)
  await Apis.imGroupFeaturedDelete({ id })
  expect((await page()).map((one) => one.id)).not.toContain(id)
})
