import { expect, it } from 'vitest'
import { imDevice } from '../../../tests/support/imDevice'

it('brings a message to the other phone, and the news that it was read back', async () => {
  const [ming, hong] = [await imDevice(), await imDevice()]
  await ming.enter('1001')
  await hong.enter('1002')
  const arrival = hong.next('recvNewMessage')
  const sent = await ming.sendMessage({ message: await ming.createTextMessage('到了吗'), userID: '1002' })
  expect(await arrival).toEqual({ ...sent, isRead: false })

  const receipt = ming.next('recvC2CMessageReadReceipt')
  await hong.markConversationMessageAsRead('si_1001_1002')
  expect(await receipt).toMatchObject([{ userID: '1002', msgIDList: [sent.clientMsgID] }])
  const { messageList } = await ming.getAdvancedHistoryMessageList({
    conversationID: 'si_1001_1002',
    count: 1,
  })
  expect(messageList).toMatchObject([{ clientMsgID: sent.clientMsgID, isRead: true }])
})
