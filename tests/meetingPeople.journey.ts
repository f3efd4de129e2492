/*
 * Three people enter the same meeting on their own pages, and 小明 acts on the other two through the
 * list of members. What he does is checked on the page of the person it concerns, where a button
 * changes or a toast appears. The order matters: 小红 removes 小刚 only at the end, after the lead was
 * handed to her.
 */
import { journey } from '@tests/journey'
import { openMeeting } from '@tests/openMeeting'
import { readToast } from '@tests/toasts'
import type { Page } from 'playwright-core'

const personIn = (page: Page, name: string) =>
  page.getByRole('dialog').getByRole('listitem').filter({ hasText: name })

/**
 * Needs the list of members to be open. The first button in the person's row comes first; the
 * action is then looked up in the whole page, not in the row.
 */
async function doTo(page: Page, name: string, action: string) {
  await personIn(page, name).getByRole('button').first().click()
  await page.getByRole('button', { name: action }).click()
}

journey('who leads a meeting mutes and removes people, and hands it on', async (walk) => {
  const enter = openMeeting(walk)
  const [ming, hong, gang] = [await enter('小明'), await enter('小红'), await enter('小刚')]
  await hong.getByRole('button', { name: '开启语音' }).click()
  await ming.getByRole('button', { name: '会议成员' }).click()
  await personIn(ming, '小红').getByRole('button', { name: '静音', exact: true }).click()
  await hong.getByRole('button', { name: '开启语音' }).waitFor()

  await ming.getByRole('button', { name: '全体静音' }).click()
  await ming.getByRole('button', { name: '确认' }).click()
  for (const page of [hong, gang]) await page.getByRole('button', { name: '已全员静音' }).waitFor()

  await doTo(ming, '小红', '设为管理员')
  await readToast(hong, '您已被设为管理员')
  // She turns her voice on although everyone was muted, which tests her new role. Her row must
  // then offer 静音 again.
  await hong.getByRole('button', { name: '开启语音' }).click()
  await personIn(ming, '小红').getByRole('button', { name: '静音', exact: true }).waitFor()

  await doTo(ming, '小红', '设为主持人')
  await ming.getByRole('button', { name: '确认转让' }).click()
  await readToast(hong, '您已成为会议主持人')
  await ming.getByRole('button', { name: '修改昵称' }).waitFor()

  await hong.getByRole('button', { name: '会议成员' }).click()
  await doTo(hong, '小刚', '移出会议')
  await hong.getByRole('button', { name: '移出会议' }).click()
  await readToast(gang, '您已被移出会议')
  for (const page of [ming, hong]) await page.getByRole('dialog', { name: '管理成员 (2人)' }).waitFor()
})
