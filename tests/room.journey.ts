import { journey } from '@tests/journey'
import type { Page } from 'playwright-core'
import type { MeetingRoomArgs } from '@/modules/meeting/room/MeetingRoomArgs'

/** Into a room as if the person had been there before the page was loaded anew. */
async function enterRoom(page: Page, userId: string, userName: string) {
  await page.context().grantPermissions(['camera', 'microphone'])
  const args: MeetingRoomArgs = { roomId: '88120', roomTitle: '周会', userId, userName, creatorId: '1001' }
  await page.evaluate((args) => {
    history.pushState(null, '', '/meeting/room')
    const state = { id: 'room', name: '/meeting/room', args, person: args.userId }
    window.navigation.updateCurrentEntry({ state })
  }, args)
  await page.reload()
}

journey('two people hear each other, and see the host', async ({ openApp }) => {
  const [ming, hong] = await Promise.all([openApp('小明'), openApp('小红')])
  await enterRoom(ming, '1001', '小明')
  await enterRoom(hong, '1002', '小红')
  const speaker = (page: Page, name: string) => page.getByRole('listitem').filter({ hasText: name })
  await speaker(hong, '小明').getByLabel('正在说话').waitFor()
  await hong.getByRole('button', { name: '开启语音' }).tap()
  await speaker(ming, '小红').getByLabel('正在说话').waitFor()

  await ming.getByRole('button', { name: '开启视频' }).tap()
  await hong.getByText('正在链接主持人视频...').waitFor()
  await hong.waitForFunction(() => document.querySelector('video')?.videoWidth)
})
