import { choose, enterChat, write } from '@tests/chatWalk'
import { journey } from '@tests/journey'
import { expect } from 'vitest'

journey('an administrator and its author take a message back; the author writes it anew', async (world) => {
  const [hong, gang] = [await world.openApp('小红'), await world.openApp('小刚')]
  await enterChat(hong, '周末爬山')
  await enterChat(gang, '周末爬山')
  await write(gang, '出一张健身卡，八折')
  await choose(hong, '出一张健身卡，八折', '撤销')
  for (const page of [hong, gang]) await page.getByText('小红 撤回了 小刚 的消息').waitFor()

  await write(gang, '那周日见')
  await hong.getByText('那周日见').waitFor()
  await choose(gang, '那周日见', '撤销')
  await hong.getByText('小刚撤回了一条消息').waitFor()
  await gang.getByText('你撤回了一条消息').waitFor()
  await gang.getByRole('button', { name: '重新编辑' }).click()
  await expect.poll(() => gang.getByLabel('输入消息').inputValue()).toBe('那周日见')
  await gang.getByLabel('输入消息').press('End')
  await gang.keyboard.type('，九点')
  await gang.getByRole('button', { name: '发送' }).click()
  await hong.getByText('那周日见，九点').waitFor()

  // After six minutes a message can't be taken back any more.
  await world.moveClock(6 * 60_000)
  await gang.goBack()
  await enterChat(gang, '周末爬山')
  await gang.getByText('你撤回了一条消息').waitFor()
  expect(await gang.getByRole('button', { name: '重新编辑' }).count()).toBe(0)
})
