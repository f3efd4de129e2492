import { scriptedMeeting } from '@tests/scriptedMeeting'
import { expect, it } from 'vitest'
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

  // The link was lost, and two have written meanwhile.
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
