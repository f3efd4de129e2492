/*
 * Takes one feedback through an empty form, a lost request and a successful one, and checks the
 * text and the toast along the way.
 */
import { openPage } from '@tests/openPage'
import { server } from '@tests/server'
import { signIn } from '@tests/signIn'
import { expect, it } from 'vitest'
import { feedback } from '@/design/overlay/feedback'
import { FeedbackController } from './FeedbackController'

it('keeps what was written until it has arrived', async () => {
  await signIn()
  const page = await openPage(FeedbackController, '/common/feedback')
  await page.submitFeedback()
  expect(feedback.shown?.text).toBe('请输入反馈内容')
  page.content = '想要深色'
  server.switches.lose('/api/app/user/feedback', { times: 1 })
  await expect(page.submitFeedback()).rejects.toThrow()
  expect(page.content).toBe('想要深色')
  // Two calls at once stand for a double tap. The server must end up with one entry, as
  // `toMatchObject` also compares the length of the array.
  await Promise.all([page.submitFeedback(), page.submitFeedback()])
  expect([feedback.shown?.text, page.content]).toEqual(['提交成功', ''])
  expect(server.world.feedback.of('1001')).toMatchObject([{ content: '想要深色' }])
})
