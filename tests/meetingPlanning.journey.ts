import { enterChat } from '@tests/chatWalk'
import { journey } from '@tests/journey'

journey('a meeting planned from a chat is entered by its card there', async ({ openApp }) => {
  const [ming, hong] = [await openApp('小明'), await openApp('小红')]
  await enterChat(hong, '小明')
  await enterChat(ming, '小红')
  await ming.getByRole('button', { name: '更多' }).click()
  await ming.getByRole('button', { name: '会议' }).click()
  await ming.getByRole('button', { name: '会议名称' }).click()
  await ming.getByRole('textbox').fill('出发前碰头')
  await ming.getByRole('button', { name: '确定' }).click()
  await ming.getByRole('button', { name: '完成' }).click()

  await hong.getByText('出发前碰头').click()
  await hong.getByRole('button', { name: '等待开始' }).click()
  await ming.getByRole('button', { name: '等待开始' }).click()
  await hong.getByText('小明', { exact: true }).waitFor()

  await ming.getByRole('button', { name: '结束' }).click()
  await ming.getByRole('button', { name: '结束会议' }).click()
  await ming.getByRole('button', { name: '确定' }).click()
  for (const page of [ming, hong]) await page.getByRole('button', { name: '会议已结束' }).waitFor()

  // Below the meeting's page lies the chat, where the invitation stands for both.
  await ming.goBack()
  await ming.getByText('出发前碰头').waitFor()
})
