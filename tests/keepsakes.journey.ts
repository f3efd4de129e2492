import { choose, enterChat, write } from '@tests/chatWalk'
import { journey } from '@tests/journey'
import { readToast } from '@tests/toasts'
import { expect } from 'vitest'

journey('a kept message is found on another phone and passed on', async ({ openApp }) => {
  const phone = await openApp('小红')
  await enterChat(phone, '周末爬山')
  await choose(phone, '登山杖我有两根，谁要用', '收藏')
  await readToast(phone, '收藏成功')

  const [other, ming] = [await openApp('小红'), await openApp('小明')]
  await other.getByRole('navigation').getByText('我的').click()
  await other.getByRole('button', { name: '聊天收藏' }).click()
  await other.getByLabel('搜索').fill('登山杖')
  await other.getByRole('button', { name: '小刚 登山杖我有两根' }).click()
  await other.getByRole('button', { name: '更多' }).click()
  await other.getByRole('button', { name: '转发' }).click()
  await other.getByRole('button', { name: '小明' }).click()
  await other.getByLabel('请输入留言消息~').fill('要借吗')
  await other.getByRole('button', { name: '表情' }).click()
  await other.getByRole('button', { name: '搜索', exact: true }).click()
  // The keyboard takes the place of the emojis, but not of what is found.
  const { width, height } = other.viewportSize()!
  await other.setViewportSize({ width, height: height - 300 })
  await other.keyboard.type('登山')
  await other.getByRole('button', { name: '攀爬的人', exact: true }).click()
  await other.setViewportSize({ width, height })
  // What was just found is among the emojis that were used last.
  await other.getByRole('button', { name: '返回' }).last().click()
  await other.getByRole('button', { name: '🧗' }).waitFor()
  await other.getByRole('button', { name: '发送' }).click()
  await readToast(other, '转发成功')
  await enterChat(ming, '小红')
  await ming.getByText('要借吗🧗').waitFor()
  await ming.getByText('登山杖我有两根，谁要用').waitFor()

  await other.getByRole('button', { name: '更多' }).click()
  await other.getByRole('button', { name: '删除' }).click()
  await other.getByRole('button', { name: '确定' }).click()
  await readToast(other, '删除成功')
  await other.getByText('暂无收藏内容').waitFor()
})

journey(
  'what a group should read comes up for everybody once, what it keeps stands over the chat',
  async (world) => {
    const [hong, gang] = [await world.openApp('小红'), await world.openApp('小刚')]
    for (const page of [hong, gang]) await enterChat(page, '周末爬山')
    await write(hong, '明天改到八点集合')
    await gang.getByText('明天改到八点集合').waitFor()
    await choose(hong, '明天改到八点集合', '置顶')
    for (const page of [hong, gang]) {
      await page.getByRole('dialog').getByText('明天改到八点集合').waitFor()
      await page.getByRole('button', { name: '我知道了' }).click()
    }
    await choose(hong, '明天改到八点集合', '加精')
    await readToast(hong, '加精成功')

    // The chat loads the featured message again, but doesn't announce it a second time.
    await gang.goBack()
    await enterChat(gang, '周末爬山')
    await gang.getByRole('button', { name: '小红：明天改到八点集合' }).click()
    await gang.getByRole('button', { name: '小红 明天改到八点集合' }).waitFor()
    expect(await gang.getByRole('button', { name: '移除' }).count()).toBe(0)

    await hong.getByRole('button', { name: '小红：明天改到八点集合' }).click()
    await hong.getByRole('button', { name: '移除' }).click()
    await hong.getByRole('button', { name: '确认' }).click()
    await hong.getByText('暂无加精消息').waitFor()
    await hong.goBack()
    await hong.getByRole('button', { name: '小红：明天改到八点集合' }).waitFor({ state: 'detached' })
  },
)
