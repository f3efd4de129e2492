import { imDevice } from '@tests/imDevice'
import { expect, it, vi } from 'vitest'

it('goes on when the phone has cut its connection to the database', async () => {
  const openings = vi.spyOn(indexedDB, 'open')
  const phone = await imDevice()
  await phone.enter('1001')
  for (const { value } of openings.mock.results) value.result.close()
  const [message] = await Promise.all([phone.createTextMessage('还在'), phone.getUnreadCount()])
  await phone.sendMessage({ message, userID: '1002' })
  const { messageList } = await phone.getHistory({
    conversationID: 'si_1001_1002',
    count: 1,
  })
  expect(messageList).toMatchObject([{ textElem: { content: '还在' } }])
  expect(openings).toHaveBeenCalledTimes(2)
})
