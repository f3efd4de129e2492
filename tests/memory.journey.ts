/*
 * Swipes a remembered item aside and answers the question that follows. A refusal and a failed
 * request must both bring the row back; only a deletion that succeeds removes it, and the other
 * item stays.
 */
import { journey } from '@tests/journey'
import { swipeAside } from '@tests/swipe'
import { expect } from 'vitest'

journey('the agent forgets something only when it is told so twice', async ({ openApp, server }) => {
  const page = await openApp('小明', '/agent/memory')
  const row = page.getByRole('button', { name: /^口味/ })
  // A row at rest begins at x = 0. It is polled because the row may still be on its way.
  const isBack = () => expect.poll(async () => (await row.boundingBox())!.x).toBe(0)
  const swipeAndAnswer = async (answer: string) => {
    await swipeAside(row)
    await page.getByRole('dialog').getByRole('button', { name: answer }).tap()
  }

  await swipeAndAnswer('取消')
  await isBack()
  // Only one request fails, so the same answer succeeds the next time.
  server.switches.fail('/api/app/agent/memory/delete', { times: 1 })
  await swipeAndAnswer('删除')
  await page.getByText('删除失败').waitFor()
  await isBack()
  await swipeAndAnswer('删除')
  await row.waitFor({ state: 'detached' })
  await page.getByRole('button', { name: /^工作/ }).waitFor()
})
