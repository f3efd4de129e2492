import { journey } from '@tests/journey'
import { expect } from 'vitest'

journey('the agent answers, survives a reload, carries out a plan and asks first', async (walk) => {
  const { agent } = walk.server.world
  /** Stops the agent in the middle of its answer, until `speak` continues it. */
  const hush = () => {
    agent.pace = 100
  }
  const speak = async () => {
    agent.pace = 0.3
    await walk.moveClock(3000)
  }
  await speak()
  const page = await walk.openApp('小明', '/agent/chat')
  const said = page.getByRole('log')
  const stop = page.getByRole('button', { name: '停止' })
  const ask = async (text: string) => {
    await page.getByPlaceholder('发送消息...').fill(text)
    await page.getByRole('button', { name: '发送' }).tap()
  }

  await ask('长文')
  await said.getByRole('heading', { name: '第1节' }).waitFor()
  hush()
  await page.reload()
  await speak()
  await said.getByRole('heading', { name: '第3节' }).waitFor()
  hush()
  // If the user has scrolled up a little, the list stays there while the text grows below.
  await page.mouse.move(180, 400)
  await page.mouse.wheel(0, -100)
  await speak()
  await expect
    .poll(() => said.evaluate((list) => list.scrollHeight - list.clientHeight - list.scrollTop))
    .toBeGreaterThan(200)
  hush()
  await stop.tap()
  await speak()
  await ask('诗')
  await said.getByText('云过春山雨未收').waitFor()

  await ask('计划')
  await page.getByRole('button', { name: '开始执行' }).tap()
  await page.getByText('正在按计划执行').waitFor()
  await page.getByRole('button', { name: '开始执行' }).waitFor()
  // `last`, because the long text above may contain the same table.
  await said.getByRole('cell', { name: '帐篷' }).last().waitFor()

  await ask('清理')
  await page.getByRole('button', { name: '允许', exact: true }).tap()
  await page.getByText('empty_trash').waitFor()
  await page.getByRole('button', { name: '拒绝', exact: true }).last().tap()
  await said.getByText('好的，不执行').waitFor()

  await ask('旅行')
  await page.getByRole('button', { name: '古镇' }).tap()
  await page.getByRole('button', { name: '发呆' }).tap()
  await page.getByPlaceholder('请输入…').fill('带上猫')
  await page.getByRole('button', { name: '提交回答' }).tap()
  await said.getByText('带上猫').waitFor()
})

journey('a question is asked once, also where the browser had to send it twice', async (walk) => {
  const { agent } = walk.server.world
  agent.pace = 0.1
  const page = await walk.openApp('小明', '/agent/chat')
  const said = page.getByRole('log')
  const ask = async (text: string) => {
    await page.getByPlaceholder('发送消息...').fill(text)
    await page.getByRole('button', { name: '发送' }).tap()
  }
  // Browsers send again what was lost with a connection that they had used before.
  await ask('你好')
  await expect.poll(() => agent.sessionsOf('1001')[0]?.turn?.isOver).toBe(true)
  walk.server.switches.lose('/api/app/agent/chat', { times: 1 })
  await ask('诗')
  await said.getByText('云过春山雨未收').waitFor()
  const { messages } = agent.sessionsOf('1001')[0]!
  expect(messages.filter(({ content }) => content === '诗')).toHaveLength(1)
})
