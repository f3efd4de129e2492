import { holdBeforeCameras } from '@tests/cameraFilm'
import { journey } from '@tests/journey'
import { readToast } from '@tests/toasts'
import type { Page } from 'playwright-core'
import { expect } from 'vitest'
import { Codes } from '@/core/codes/Codes'

const hiking = '1680000001'

/** Opens the scanner from the menu of the chats. */
async function openScanner(page: Page) {
  await page.getByRole('navigation').getByText('消息').tap()
  await page.getByRole('button', { name: '添加' }).tap()
  await page.getByText('扫一扫').tap()
  await page.getByText('允许').tap()
}

journey('one phone shows a code, another one reads it', async ({ openApp }) => {
  const [owner, admin, guest] = [
    await openApp('小明', '/user/qr_code'),
    await openApp('小红', '/group_requests'),
    await openApp('小美'),
  ]
  const [saved] = await Promise.all([owner.waitForEvent('download'), owner.getByText('保存图片').tap()])
  await openScanner(guest)
  const [album] = await Promise.all([guest.waitForEvent('filechooser'), guest.getByText('相册').tap()])
  await album.setFiles(await saved.path())
  await guest.getByText('小明').waitFor()
  await guest.getByRole('button', { name: '添加' }).waitFor()
  await guest.goBack()

  holdBeforeCameras(Codes.ofGroup(hiking))
  await openScanner(guest)
  await guest.getByText('周末爬山').waitFor()
  await expect.poll(() => guest.locator('video').count()).toBe(0)
  await guest.getByRole('button', { name: '申请加入' }).tap()
  await guest.getByRole('button', { name: '发送' }).tap()
  await readToast(guest, '发送成功')

  // Both see the request. The first one who answers decides it.
  await owner.goto('/group_requests')
  for (const page of [owner, admin]) await page.getByRole('button', { name: '查看' }).tap()
  await admin.getByRole('button', { name: '接受' }).tap()
  await admin.getByText('已同意').waitFor()
  await owner.getByRole('button', { name: '拒绝' }).tap()
  await readToast(owner, '入群申请已经被群主或其他管理员处理')
  await guest.getByRole('button', { name: '进入群聊' }).waitFor()
})
