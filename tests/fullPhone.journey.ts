import { randomBytes } from 'node:crypto'
import { enterChat, write } from '@tests/chatWalk'
import { journey } from '@tests/journey'
import { setRoom } from '@tests/setRoom'
import { readToast } from '@tests/toasts'
import { untilKept } from '@tests/untilKept'
import type { Page } from 'playwright-core'
import { expect } from 'vitest'
import type { LocalServer } from '../server/startServer'

const ROOM = 20_000_000
const FULL = '手机存储已满，收不到新消息，请清理空间'

/** Something else takes the room that the phone has left, and `excess` bytes more. */
async function fill(page: Page, { url }: LocalServer, excess: number) {
  // It would give its room back if it didn't find enough.
  await untilKept(page)
  const usage = await page.evaluate(async () => {
    const opening = indexedDB.open('others', 1)
    opening.onupgradeneeded = () => opening.result.createObjectStore('things', { autoIncrement: true })
    await new Promise((resolve) => {
      opening.onsuccess = resolve
    })
    const fits = (size: number) =>
      new Promise<boolean>((resolve) => {
        const transaction = opening.result.transaction('things', 'readwrite')
        // Random numbers, since nothing makes them smaller.
        const thing = Uint8Array.from({ length: size }, () => Math.random() * 256)
        transaction.objectStore('things').add(thing)
        transaction.oncomplete = () => resolve(true)
        transaction.onabort = () => resolve(false)
      })
    for (const size of [1_000_000, 100_000, 10_000, 1000, 100]) while (await fits(size));
    opening.result.close()
    return (await navigator.storage.estimate()).usage!
  })
  await setRoom(page, url, usage - excess)
}

journey('a full phone lets its copies of files go for messages', async ({ server, openApp }) => {
  const [ming, hong] = [await openApp('小明'), await openApp('小红', '/', ROOM)]
  await enterChat(ming, '小红')
  await enterChat(hong, '小明')
  await ming.getByRole('button', { name: '更多' }).tap()
  const choosing = ming.waitForEvent('filechooser')
  await ming.getByRole('button', { name: '文件' }).tap()
  await (await choosing).setFiles({ name: '照片.zip', mimeType: '', buffer: randomBytes(1_000_000) })
  const opened = hong.waitForEvent('download')
  await hong.getByText('照片.zip').tap()
  await opened

  await fill(hong, server, 500_000)
  await write(ming, '还装得下吗')
  await hong.getByText('还装得下吗').waitFor()
  await hong.getByRole('button', { name: '返回' }).click()
  await hong.getByRole('button', { name: '还装得下吗' }).waitFor()
  expect(await hong.getByText(FULL).count()).toBe(0)
})

journey('a phone without room says so, rings all the same, and misses nothing', async (walk) => {
  const { server, openApp, moveClock } = walk
  const [ming, hong] = [await openApp('小明'), await openApp('小红', '/', ROOM)]
  await enterChat(ming, '小红')
  await enterChat(hong, '小明')
  // More than the application could give back.
  await fill(hong, server, 5_000_000)
  await write(hong, '听得见吗')
  await readToast(hong, '手机存储已满，消息未发送，请清理空间')
  await hong.getByLabel('重新发送').waitFor()
  await hong.getByRole('button', { name: '返回' }).click()
  await write(ming, '你在哪儿')
  await hong.getByText(FULL).waitFor()

  // The login is renewed, and its old tokens are worth nothing any more.
  await moveClock(3 * 3600_000)
  for (let start = 0; start < 2; start++) {
    await hong.reload()
    await moveClock(1000)
    await hong.getByText(FULL).waitFor()
  }
  await ming.getByRole('button', { name: '更多' }).click()
  await ming.getByRole('button', { name: '音视频通话' }).click()
  await ming.getByRole('dialog').getByText('语音通话').click()
  await hong.getByRole('button', { name: '拒绝' }).click()
  await readToast(ming, '通话结束：对方已拒绝')

  await setRoom(hong, server.url, 2 * ROOM)
  const isTold = async () => !(await hong.getByText(FULL).count())
  await expect.poll(async () => (await isTold()) || moveClock(10_000)).toBe(true)
  await enterChat(hong, '小明')
  await hong.getByText('你在哪儿').waitFor()
  await expect.poll(() => hong.getByLabel('输入消息').inputValue()).toBe('听得见吗')
})
