import { enterChat, write } from '@tests/chatWalk'
import { journey } from '@tests/journey'
import type { Page } from 'playwright-core'

const blocked = '消息已发出，但被对方拒收了'

async function openFriend(page: Page, name: string) {
  await page.getByRole('navigation').getByText('消息').click()
  await page.getByRole('button', { name: '通讯录' }).click()
  await page.getByRole('button', { name }).click()
}

journey(
  'a friend is blocked, let in again and no friend any more: both see it at once',
  async ({ openApp }) => {
    const [hong, ming] = [await openApp('小红'), await openApp('小明')]
    await enterChat(ming, '小红')
    await openFriend(hong, '小明')
    await hong.getByRole('button', { name: '好友设置' }).click()

    const block = hong.getByRole('switch', { name: '加入好友黑名单' })
    await block.click()
    await hong.getByRole('button', { name: '确定' }).click()
    await hong.getByRole('switch', { checked: true }).waitFor()
    await write(ming, '在忙吗')
    await ming.getByText(blocked).waitFor()
    await block.click()
    await hong.getByRole('switch', { checked: false }).waitFor()
    await ming.getByLabel('重新发送').click()
    await ming.getByLabel('重新发送').waitFor({ state: 'detached' })

    // 小明 has 小红's page open while she ends the friendship.
    await ming.getByRole('button', { name: '小红' }).last().click()
    await ming.getByRole('button', { name: '发消息' }).waitFor()
    await hong.getByRole('button', { name: '解除好友关系' }).click()
    await hong.getByRole('button', { name: '删除' }).click()
    for (const page of [hong, ming]) {
      await page.getByRole('button', { name: '添加' }).waitFor()
      await page.getByRole('button', { name: '发消息' }).waitFor({ state: 'detached' })
    }
    await hong.goBack()
    await hong.getByText('新的好友').waitFor()
    await hong.getByRole('button', { name: '小明' }).waitFor({ state: 'detached' })
    await hong.goBack()
    await hong.getByRole('button', { name: '周末爬山' }).waitFor()
    await hong.getByRole('button', { name: /^小明/ }).waitFor({ state: 'detached' })
    await ming.goBack()
    await write(ming, '怎么了？')
    await ming.getByText('小红开启了好友验证，你还不是他的好友').waitFor()
  },
)
