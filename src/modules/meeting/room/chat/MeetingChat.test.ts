import { scriptedMeeting } from '@tests/scriptedMeeting'
import { expect, it, vi } from 'vitest'
import { feedback } from '@/design/overlay/feedback'
import '@tests/application'

const said = (messageId: string, content: string, timestamp = 1) => ({
  ...{ messageId, content, timestamp, senderId: '1002', senderName: '小红', senderAvatar: null },
})

it('keeps each message once, in the server’s order, whatever the history tells again', async () => {
  const { state, tell, asked } = await scriptedMeeting()
  tell('chatHistory', { chatMessages: [said('1', '早')] })
  tell('chatMessage', said('2', '开始吧'))
  tell('chatMessage', said('2', '开始吧'))
  tell('chatMessage', said('', '好', 5))
  tell('chatMessage', said('', '好', 6))
  expect(state.unreadChatCount).toBe(3)

  // While the connection was lost, two people have written.
  tell('roomUsers', { users: [], publishingUserIds: [] })
  expect(asked).toEqual([['getChatHistory']])
  tell('chatMessage', said('9', '在吗'))
  const newest = [
    said('2', '开始吧'),
    said('', '好', 5),
    said('', '好', 6),
    said('8', '喂'),
    said('9', '在吗'),
  ]
  tell('chatHistory', { chatMessages: newest })
  const texts = state.chatMessages.map(({ content }) => content)
  expect([texts.join(), state.unreadChatCount]).toEqual(['早,开始吧,好,好,喂,在吗', 4])
})

it('shows a line once that comes again and again without an id and a time', async () => {
  const { state, tell } = await scriptedMeeting()
  const line = { ...said('', '好'), timestamp: null }
  for (let time = 0; time < 2; time++) tell('chatMessage', line)
  const shown = [...state.chatMessages]
  for (const chatMessages of [[line], [line, line]]) tell('chatHistory', { chatMessages })
  expect(state.chatMessages).toEqual(shown)
  expect(shown.map(({ timestamp }) => timestamp)).toEqual([expect.any(Number), expect.any(Number)])
})

it('keeps what is written until the server has told it to all', async () => {
  const { room, asked } = await scriptedMeeting()
  const { chat } = room
  let answer = (_isSaid: boolean) => {}
  const answered = new Promise<boolean>((resolve) => {
    answer = resolve
  })
  vi.spyOn(room, 'ask').mockReturnValueOnce(answered)
  chat.field.set('几点')
  void chat.send()
  chat.field.set('几点出发？')
  await chat.send()
  answer(true)
  await vi.waitFor(() => expect(chat.field.text).toBe('出发？'))

  vi.spyOn(room, 'ask').mockResolvedValueOnce(false)
  await chat.send()
  expect([chat.field.text, feedback.shown?.text]).toEqual(['出发？', '操作失败，请重试'])
  await chat.send()
  expect([chat.field.text, asked]).toEqual(['', [['sendChatMessage', '出发？']]])
})
