import { readFile } from 'node:fs/promises'
import { choose, enterChat } from '@tests/chatWalk'
import { doubleTap } from '@tests/doubleTap'
import { journey } from '@tests/journey'
import { obeyPolicy } from '@tests/obeyPolicy'
import { readToast } from '@tests/toasts'
import type { FileChooser, Page } from 'playwright-core'
import { expect } from 'vitest'

const KEYBOARD_PX = 300
const VIDEO = 'server/media/samples/city.mp4'

const fieldOf = (page: Page) => page.getByLabel('输入消息')
const send = (page: Page) => page.getByRole('button', { name: '发送', exact: true }).tap()

/** The last pictures and videos that have arrived in a chat, as its reader sees them. */
const lastMedia = async (page: Page) => {
  const shapes = await page
    .getByRole('log')
    .locator('img')
    .evaluateAll((images) =>
      (images as HTMLImageElement[])
        .filter(({ alt, naturalWidth }) => alt && naturalWidth)
        .map(
          ({ alt, naturalWidth, naturalHeight }) => `${alt} ${naturalWidth > naturalHeight ? '宽' : '高'}`,
        ),
    )
  return shapes.slice(-4)
}

journey('a group is written to with mentions, quotes and emojis', async ({ openApp }) => {
  const [ming, hong] = [await openApp('小明'), await openApp('小红')]
  await enterChat(ming, '周末爬山')
  await enterChat(hong, '周末爬山')

  await fieldOf(ming).pressSequentially('@')
  await ming.getByRole('button', { name: '多选' }).tap()
  await ming.getByRole('button', { name: '小红' }).tap()
  await ming.getByLabel('搜索').fill('刚')
  await ming.getByRole('button', { name: '小刚' }).tap()
  await ming.getByRole('button', { name: '完成(2)' }).tap()
  await expect.poll(() => fieldOf(ming).evaluate((field) => field === document.activeElement)).toBe(true)
  await ming.keyboard.type('几点')
  await ming.getByRole('button', { name: '表情' }).tap()
  await ming.getByRole('tab', { name: '笑脸' }).tap()
  await ming.getByRole('button', { name: '哈哈', exact: true }).tap()
  await send(ming)
  await hong.getByText('@小红 @小刚 几点😃').click({ delay: 600 })

  await hong.getByText('引用').tap()
  await hong.getByLabel('取消引用').waitFor()
  await fieldOf(hong).fill('七点半')
  await send(hong)
  await ming.getByText('小明: @小红 @小刚 几点😃').waitFor()
  await hong.getByLabel('取消引用').waitFor({ state: 'detached' })
})

async function pick(page: Page, from: string, files: Parameters<FileChooser['setFiles']>[0]) {
  const chooser = page.waitForEvent('filechooser')
  await page.getByRole('button', { name: from }).tap()
  await (await chooser).setFiles(files)
}

/** Takes a picture of a part of the screen. */
async function cut(page: Page, name: string, width: number, height: number) {
  const buffer = await page.screenshot({ clip: { x: 0, y: 0, width, height } })
  return { name: `${name}.png`, mimeType: 'image/png', buffer }
}

const video = { name: 'city.mp4', mimeType: 'video/mp4', buffer: await readFile(VIDEO) }

journey(
  'nine pictures and videos arrive in the order in which they were picked, then a file, which opens once',
  async ({ openApp }) => {
    const [ming, hong] = [await openApp('小明'), await openApp('小红')]
    await enterChat(ming, '小红')
    await enterChat(hong, '小明')
    const [wide, high] = [await cut(ming, '宽', 90, 60), await cut(ming, '高', 60, 90)]
    await ming.getByRole('button', { name: '更多' }).tap()
    await pick(ming, '相册', [high, wide, high, wide, high, video, wide, high, wide])
    await ming.getByText('确认(9/9)').tap()
    for (const page of [ming, hong])
      await expect.poll(() => lastMedia(page)).toEqual(['视频 高', '图片 宽', '图片 高', '图片 宽'])
    await pick(ming, '文件', ['README.md'])

    const saved: string[] = []
    hong.on('download', (file) => saved.push(file.suggestedFilename()))
    await doubleTap(hong.getByText('README.md'))
    await expect.poll(() => saved).toEqual(['README.md'])
    await hong.getByText('README.md').tap()
    await expect.poll(() => saved.length).toBeGreaterThan(1)
    expect(saved).toHaveLength(2)

    await ming.getByRole('button', { name: '返回' }).tap()
    await ming.context().setOffline(true)
    await enterChat(ming, '小红')
    await expect.poll(() => lastMedia(ming)).toEqual(['视频 高', '图片 宽', '图片 高', '图片 宽'])
  },
)

journey('what was on its way when the application closed is kept, and goes out with a tap', async (world) => {
  const page = await world.openApp('小明')
  await enterChat(page, '小红')
  const release = world.server.switches.hold('/api/object')
  const pictures = [await cut(page, '高', 60, 90), video]
  // A slow phone leaves time to close the application after the tap, before everything is saved.
  const devTools = await page.context().newCDPSession(page)
  await devTools.send('Emulation.setCPUThrottlingRate', { rate: 12 })
  await page.getByRole('button', { name: '更多' }).tap()
  await pick(page, '相册', pictures)
  await page.getByText('确认(2/9)').tap()
  await page.getByText('00:08').waitFor()
  await page.reload()
  await devTools.send('Emulation.setCPUThrottlingRate', { rate: 1 })
  release()
  const marks = page.getByLabel('重新发送')
  for (const left of [2, 1]) {
    await expect.poll(() => marks.count()).toBe(left)
    await marks.first().tap()
  }
  await marks.first().waitFor({ state: 'detached' })
})

journey('the keyboard and the panels change places, and the field stands still', async ({ openApp }) => {
  const page = await openApp('小明')
  await enterChat(page, '小红')
  const { width, height } = page.viewportSize()!
  const keyboard = (isUp: boolean) =>
    page.setViewportSize({ width, height: isUp ? height - KEYBOARD_PX : height })
  const bottom = async () => {
    const { y, height } = (await fieldOf(page).boundingBox())!
    return Math.round(y + height)
  }
  const newest = page.getByText('我知道一家新开的杭帮菜')

  await fieldOf(page).tap()
  await keyboard(true)
  await expect.poll(bottom).toBeLessThan(height - KEYBOARD_PX)
  const place = await bottom()
  for (const panel of ['表情', '更多']) {
    await page.getByRole('button', { name: panel }).tap()
    await keyboard(false)
    await expect.poll(bottom).toBe(place)
    await fieldOf(page).tap()
    expect(await bottom()).toBe(place)
    await keyboard(true)
    await expect.poll(bottom).toBe(place)
  }
  await newest.waitFor()

  await fieldOf(page).pressSequentially('第一行')
  await page.keyboard.press('Enter')
  const phone = await page.context().newCDPSession(page)
  await phone.send('Input.imeSetComposition', { text: 'ni hao', selectionStart: 6, selectionEnd: 6 })
  await phone.send('Input.insertText', { text: '你好' })
  await send(page)
  await page.getByText('第一行\n你好').waitFor()
  await page.keyboard.type('还在写')
  await expect.poll(() => fieldOf(page).inputValue()).toBe('还在写')
})

journey(
  'the back key closes an open panel before it leaves the chat, the bar’s leaves at once',
  async ({ openApp }) => {
    const page = await openApp('小明')
    await enterChat(page, '小红')
    for (const [opener, content] of [
      ['表情', page.getByRole('tab', { name: '笑脸' })],
      ['更多', page.getByRole('button', { name: '相册' })],
    ] as const) {
      await page.getByRole('button', { name: opener, exact: true }).tap()
      await content.waitFor()
      await page.goBack()
      await content.waitFor({ state: 'detached' })
      await fieldOf(page).waitFor()
    }
    await choose(page, '我知道一家新开的杭帮菜', '多选')
    await page.getByText('已选择1条').waitFor()
    await page.goBack()
    await page.goBack()
    await fieldOf(page).waitFor({ state: 'detached' })

    await enterChat(page, '小红')
    await page.getByRole('button', { name: '更多' }).tap()
    await page.getByRole('button', { name: '返回' }).tap()
    await fieldOf(page).waitFor({ state: 'detached' })
  },
)

journey('what was not sent is there again, after leaving and after a reload', async ({ openApp }) => {
  const page = await openApp('小明')
  await enterChat(page, '小红')
  await fieldOf(page).fill('周日')
  await page.getByRole('button', { name: '返回' }).tap()
  await page.getByText('周日').tap()
  await expect.poll(() => fieldOf(page).inputValue()).toBe('周日')
  await fieldOf(page).fill('周日见')
  await page.reload()
  await expect.poll(() => fieldOf(page).inputValue()).toBe('周日见')
})

/** Keeps the page from storing anything more until it is loaded anew, as a very slow phone does for a moment. */
const blockStore = (page: Page) =>
  page.evaluate(async () => {
    const all = await indexedDB.databases()
    const { name } = all.find(({ name }) => name!.endsWith('/1001'))!
    const database = await new Promise<IDBDatabase>((resolve) => {
      const opening = indexedDB.open(name!)
      opening.onsuccess = () => resolve(opening.result)
    })
    const table = database.transaction('messages', 'readwrite').objectStore('messages')
    const goOn = () => {
      table.count().onsuccess = goOn
    }
    goOn()
  })

journey('what was sent but not yet stored stands in the field again after a reload', async ({ openApp }) => {
  const [ming, hong] = [await openApp('小明'), await openApp('小红')]
  await enterChat(ming, '周末爬山')
  await enterChat(hong, '周末爬山')
  await fieldOf(ming).fill('谁带水壶')
  await send(ming)
  await hong.getByText('谁带水壶').waitFor()

  await blockStore(ming)
  await choose(ming, '谁带水壶', '引用')
  await fieldOf(ming).fill('两瓶')
  await send(ming)
  await fieldOf(ming).fill('还有伞')
  await send(ming)
  await fieldOf(ming).fill('和帽')
  await ming.reload()
  await expect.poll(() => fieldOf(ming).inputValue()).toBe('两瓶\n还有伞\n和帽')
  await ming.getByLabel('取消引用').waitFor()
  await ming.reload()
  await expect.poll(() => fieldOf(ming).inputValue()).toBe('两瓶\n还有伞\n和帽')
  await send(ming)
  await hong.getByText('两瓶\n还有伞\n和帽').waitFor()
  await ming.reload()
  await ming.getByText('两瓶\n还有伞\n和帽').waitFor()
  expect(await fieldOf(ming).inputValue()).toBe('')
})

const voices = (page: Page) => page.getByRole('log').getByLabel(/^语音 \d+ 秒/)

/** Holds the button until two seconds are recorded, then lifts the finger at this distance from the button. */
async function speak(page: Page, { x = 0, y = 0 } = {}) {
  const button = (await page.getByRole('button', { name: '按住 说话' }).boundingBox())!
  const [fromX, fromY] = [button.x + button.width / 2, button.y + button.height / 2]
  await page.mouse.move(fromX, fromY)
  await page.mouse.down()
  await page.getByRole('timer').getByText('2s').waitFor()
  await page.mouse.move(fromX + x, fromY + y)
  await page.mouse.up()
}

journey('a voice is spoken, heard and written down', async ({ openApp }) => {
  const [ming, hong] = [await openApp('小明'), await openApp('小红')]
  await enterChat(ming, '小红')
  await enterChat(hong, '小明')
  await obeyPolicy(ming)
  await ming.getByRole('button', { name: '语音' }).tap()
  await speak(ming, { x: -100, y: -100 })
  await speak(ming)
  await voices(hong).nth(1).waitFor()

  const [older, newer] = [voices(hong).first(), voices(hong).last()]
  const playing = hong.getByLabel(/正在播放/)
  await newer.tap()
  const isPlaying = playing.and(older).waitFor()
  await older.tap()
  await isPlaying
  await expect.poll(() => playing.count()).toBe(1)
  await older.tap()
  await playing.waitFor({ state: 'detached' })
  await older.click({ delay: 600 })
  await hong.getByRole('menuitem', { name: '转文字' }).tap()
  await hong.getByText('我到现在还在想最后那一幕').waitFor()

  await speak(ming, { x: 100, y: -100 })
  await ming.getByLabel('识别的文字').fill('我马上到')
  await send(ming)
  await hong.getByText('我马上到').waitFor()
  expect(await voices(hong).count()).toBe(2)
})

journey('a sticker that somebody sent is kept, and sent from another phone', async ({ openApp }) => {
  const [ming, hong] = [await openApp('小明'), await openApp('小红')]
  await enterChat(hong, '小明')
  const openFavorites = async (page: Page) => {
    await page.getByRole('button', { name: '表情', exact: true }).tap()
    await page.getByRole('tab', { name: '收藏的表情' }).tap()
  }
  await openFavorites(hong)
  await hong.getByRole('button', { name: '表情1' }).tap()
  await enterChat(ming, '小红')
  await ming.getByAltText('动画表情').click({ delay: 600 })
  await ming.getByRole('menuitem', { name: '添加' }).tap()
  await readToast(ming, '已添加到表情收藏')

  const another = await openApp('小明')
  await enterChat(another, '小红')
  await openFavorites(another)
  await another.getByRole('button', { name: '表情1' }).tap()
  await hong.getByAltText('动画表情').nth(1).waitFor()
})

journey('a place is chosen on the map, sent, and opened in a map application', async ({ openApp }) => {
  const [ming, hong] = [await openApp('小明'), await openApp('小红')]
  await ming.context().grantPermissions(['geolocation'])
  await ming.context().setGeolocation({ latitude: 30.2606, longitude: 120.1465 })
  await enterChat(ming, '小红')
  await enterChat(hong, '小明')
  await ming.getByRole('button', { name: '更多' }).tap()
  await ming.getByRole('button', { name: '定位' }).tap()
  const place = '学院路237号菜市场'
  const row = ming.getByRole('button', { name: place })
  await row.waitFor()
  const { width, height } = ming.viewportSize()!
  await ming.setViewportSize({ width, height: height - KEYBOARD_PX })
  // Until the map has come nearer, the places around its former middle mustn't stand there to be chosen.
  await doubleTap(ming.locator('.leaflet-container'))
  await row.tap()
  // The keyboard goes while the map moves to the place. That mustn't choose the place around which the map then rests.
  await ming.setViewportSize({ width, height })
  await ming.waitForTimeout(500)
  await send(ming)
  await hong.getByText(place).tap()
  await hong.locator('.leaflet-tile-loaded').first().waitFor()
  await hong.getByRole('button', { name: '打开地图应用' }).tap()
  await hong.getByRole('button', { name: '高德地图' }).tap()
  await hong.frameLocator('iframe').getByText(place).waitFor()
})
