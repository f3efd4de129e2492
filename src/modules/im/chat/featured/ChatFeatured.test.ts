import { openChat } from '@tests/openChat'
import { server } from '@tests/server'
import { signInPhone } from '@tests/signInPhone'
import { when } from '@tests/when'
import { beforeEach, expect, it, vi } from 'vitest'
import { feedback } from '@/design/overlay/feedback'
import type { ChatController } from '../ChatController'

const [ming, gang] = ['1001', '1003']
const groupID = '1680000001'
const featured = () => server.world.featured.of(ming, groupID)

beforeEach(async () => {
  // The server's days follow the time in China, where it may already be tomorrow. At noon both have the same day.
  server.world.clock.move(new Date().setHours(12, 0, 0, 0) - server.world.clock.now())
})

async function open(userID = ming) {
  await signInPhone(userID)
  const chat = await openChat({ groupID })
  await when(() => chat.groupController.ownerAndAdmin.length > 0)
  return chat
}
const last = (chat: ChatController, contentType: number) =>
  chat.messageList.all.findLast((message) => message.contentType === contentType)!

it('shows the newest of today over the chat as soon as it is marked, until it is taken back', async () => {
  const chat = await open()
  expect(chat.featured.firstFeaturedText).toBe('')
  await chat.messageController.loadOlder(60)
  await chat.featured.featureOnServer(last(chat, 101))
  expect(feedback.shown?.text).toBe('加精成功')
  expect(chat.featured.firstFeaturedText).toBe('小刚：登山杖我有两根，谁要用')
  await chat.featured.featureOnServer(last(chat, 102))
  expect(chat.featured.firstFeaturedText).toBe('小明：[图片]')
  const { clientMsgID } = last(chat, 102)
  server.world.im.messages.revoke(ming, { conversationID: `gr_${groupID}`, clientMsgID })
  await when(() => chat.featured.firstFeaturedText === '小刚：登山杖我有两根，谁要用')
  await chat.featured.featureOnServer({ ...last(chat, 101), clientMsgID: 'gone' })
  expect(feedback.shown?.text).toBe('加精失败')
})

it.each([
  ['the owner', ming, true],
  ['a member', gang, false],
])('moves what a group once kept in its own record when %s opens it', async (_, userID, isMoved) => {
  const [{ id, message }] = featured() as [ReturnType<typeof featured>[number]]
  server.world.featured.remove(ming, id)
  const entry = { sendID: gang, groupID, contentType: 101, message }
  const essenceList = [entry, { ...entry, sendID: '' }, { ...entry, message: '[' }, 7]
  const ex = JSON.stringify({ theme: 'green', essenceList })
  server.world.im.groups.edit(ming, { groupID, ex })
  const before = featured().length

  await open(userID)
  const exOfGroup = () => server.world.im.groups.get(groupID).facts.ex
  if (isMoved) await vi.waitFor(() => expect(exOfGroup()).toBe('{"theme":"green"}'))
  else await new Promise((resolve) => setTimeout(resolve, 100))
  expect(featured().length - before).toBe(isMoved ? 1 : 0)
  if (!isMoved) expect(exOfGroup()).toBe(ex)
})
