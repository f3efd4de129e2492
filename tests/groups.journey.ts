import { enterChat, write } from '@tests/chatWalk'
import { journey } from '@tests/journey'
import { readToast } from '@tests/toasts'
import type { Page } from 'playwright-core'
import { expect } from 'vitest'

const [ming, mei, hiking] = ['1001', '1004', '1680000001']
const openChats = (page: Page) => page.getByRole('navigation').getByText('消息').click()

journey('somebody brings two friends together, and the three talk', async ({ openApp, server }) => {
  server.world.im.friends.befriend(ming, mei)
  const [owner, ...friends] = [await openApp('小明'), await openApp('小红'), await openApp('小美')]
  const phones = [owner, ...friends]
  await Promise.all(phones.map(openChats))
  await owner.getByRole('button', { name: '添加' }).click()
  await owner.getByText('创建群聊').click()
  for (const name of ['小美', '小红']) await owner.getByRole('button', { name }).click()
  await owner.getByText('完成(2)').click()
  await owner.getByText('3人').waitFor()
  await owner.getByRole('button', { name: '完成创建' }).dblclick()
  await write(owner, '周六去哪？')

  for (const [at, page] of friends.entries()) {
    await page.getByRole('button', { name: /^小明、小美、小红/ }).click()
    await page.getByText('周六去哪？').waitFor()
    await write(page, `我都行 ${at}`)
  }
  for (const page of phones) for (const at of [0, 1]) await page.getByText(`我都行 ${at}`).waitFor()

  // Back leads to the tabs, and the double tap has created only one group.
  await owner.goBack()
  await owner.getByRole('button', { name: '通讯录' }).click()
  await owner.getByRole('button', { name: '我的群组' }).click()
  await owner.getByRole('button', { name: '周末爬山' }).waitFor()
  await owner.getByRole('button', { name: '小明、小美、小红 3人' }).click()
  await owner.getByText('我都行 1').waitFor()
})

journey(
  'a stranger to a group asks to be let in, and is as soon as its owner agrees',
  async ({ openApp }) => {
    const [guest, owner] = [await openApp('小美'), await openApp('小明', '/to_contacts')]
    await openChats(guest)
    await guest.getByRole('button', { name: '添加' }).click()
    await guest.getByText('添加群聊').click()
    await guest.getByLabel('搜索ID添加群聊').fill(hiking)
    await guest.getByLabel('搜索ID添加群聊').press('Enter')
    await guest.getByRole('button', { name: '群昵称：周末爬山' }).click()
    await guest.getByText('3人').waitFor()
    await guest.getByRole('button', { name: '申请加入' }).click()
    await guest.getByLabel('发送入群申请').fill('我也想爬山')
    await guest.getByRole('button', { name: '发送' }).click()
    await readToast(guest, '发送成功')

    await owner.getByRole('button', { name: '群通知 1' }).click()
    await owner.getByText('申请理由：我也想爬山').waitFor()
    await owner.getByRole('button', { name: '查看' }).click()
    await owner.getByText('来源：通过搜索').waitFor()
    await owner.getByRole('button', { name: '接受' }).click()
    await owner.getByText('已同意').waitFor()
    await owner.goBack()
    await owner.getByRole('button', { name: '群通知', exact: true }).waitFor()

    await guest.getByText('4人').waitFor()
    await guest.getByRole('button', { name: '进入群聊' }).click()
    await write(guest, '大家好，我是小美')
    await guest.goBack()
    await guest.getByRole('button', { name: /^周末爬山/ }).waitFor()
  },
)

journey(
  'what an owner changes shows on every phone, and who is removed keeps what was said',
  async ({ openApp, server }) => {
    server.world.im.friends.befriend(ming, mei)
    const [owner, tablet, member] = [await openApp('小明'), await openApp('小明'), await openApp('小刚')]
    const phones = [owner, tablet, member]
    await Promise.all(phones.map(openChats))
    for (const page of [owner, member]) {
      await page.getByRole('button', { name: /^周末爬山/ }).click()
      await page.getByRole('button', { name: '聊天设置' }).click()
    }
    await member.getByRole('button', { name: '退出群聊' }).waitFor()

    await owner.getByRole('switch', { name: '折叠该聊天' }).click()
    await tablet.getByRole('button', { name: /^折叠的聊天/ }).click()
    await tablet.getByRole('button', { name: /^周末爬山/ }).waitFor()

    await owner.getByRole('button', { name: '修改群聊信息' }).click()
    await owner.getByLabel('群名称').fill('周日爬山')
    await owner.getByRole('button', { name: '确定' }).click()
    await owner.getByRole('button', { name: '确定' }).click()
    for (const page of phones) await page.getByText('周日爬山').first().waitFor()

    await owner.getByRole('button', { name: '添加成员' }).click()
    await owner.getByRole('button', { name: '小美' }).click()
    await owner.getByRole('button', { name: '确定' }).click()
    await member.getByRole('button', { name: '小美' }).waitFor()
    await owner.getByRole('button', { name: '移除群成员' }).click()
    await owner.getByRole('button', { name: '小刚' }).click()
    await owner.getByRole('button', { name: '移除', exact: true }).click()

    await member.getByRole('button', { name: '删除', exact: true }).waitFor()
    await member.goBack()
    await member.getByText('无法在已退出的群聊中发送消息').waitFor()
    await member.getByText('登山杖我有两根，谁要用').waitFor()
  },
)

journey(
  'an owner writes an announcement, mutes all and appoints an administrator, and each member sees it',
  async ({ openApp }) => {
    const [owner, member] = [await openApp('小明'), await openApp('小刚')]
    for (const page of [owner, member]) await enterChat(page, '周末爬山')
    await owner.getByRole('button', { name: '聊天设置' }).click()
    await owner.getByRole('button', { name: /^群公告/ }).click()
    await owner.getByRole('button', { name: '编辑' }).click()
    await owner.getByLabel('群公告').fill('周六七点，东门集合')
    await owner.getByRole('button', { name: '发布' }).click()
    await owner.getByRole('button', { name: '发布' }).click()
    await member.getByText('周六七点，东门集合').first().waitFor()

    await member.getByLabel('输入消息').fill('我也')
    const send = member.getByRole('button', { name: '发送', exact: true })
    await send.waitFor()
    await owner.getByRole('button', { name: '群设置' }).click()
    await owner.getByRole('switch', { name: '全体禁言' }).click()
    await member.getByText('已开启群禁言，不可发送消息').waitFor()
    await send.waitFor({ state: 'detached' })
    await owner.getByRole('button', { name: '群管理员' }).click()
    await owner.getByRole('button', { name: '添加管理员' }).click()
    await owner.getByRole('button', { name: '小刚' }).click()
    await owner.getByRole('button', { name: '添加', exact: true }).dblclick()
    await member.getByText('已将小刚添加为管理员').waitFor()
    await write(member, '我还能说话')
    await member.getByText('我还能说话').waitFor()
  },
)

journey(
  'an owner hands the group over, and is muted and kept out by the new one',
  async ({ openApp, server }) => {
    const [old, owner] = [await openApp('小明'), await openApp('小红')]
    for (const page of [old, owner]) {
      await enterChat(page, '周末爬山')
      await page.getByRole('button', { name: '聊天设置' }).click()
      await page.getByRole('button', { name: '群设置' }).click()
    }
    await old.getByRole('button', { name: '群主管理权转让' }).click()
    await old.getByLabel('搜索').fill('小红')
    await old.getByRole('button', { name: '小红' }).click()
    await old.getByRole('button', { name: '确定' }).click()
    await old.getByRole('button', { name: '退出群聊' }).waitFor()
    await old.goBack()
    await owner.getByRole('button', { name: '解散群组' }).waitFor()
    await owner.goBack()

    await owner.getByRole('button', { name: '群组成员' }).click()
    await owner.getByRole('button', { name: '小明' }).click()
    await owner.getByRole('switch', { name: '禁言' }).click()
    await owner.getByRole('button', { name: '确定' }).click()
    await old.getByText('您已被群禁言，不可发送消息').waitFor()
    await owner.getByRole('button', { name: '加入群黑名单' }).click()
    await owner.getByRole('button', { name: '确定' }).click()
    await old.getByText('无法在已退出的群聊中发送消息').waitFor()
    await owner.getByRole('button', { name: '小明' }).waitFor({ state: 'detached' })
    expect([...server.world.im.groups.get(hiking).blocked]).toEqual([ming])
  },
)
