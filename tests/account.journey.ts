/*
 * Plays account and poster scenes in a browser against a local server. The first uses two people's
 * pages at once, so that what one changes is awaited in the other's open chat. The second compares
 * the downloaded poster with the screen: `placeOnPoster` measures where the code stands, and
 * `blackness` looks at that place in the file. The third makes a picture unreadable and expects
 * the failure to be told.
 */
import { readFile } from 'node:fs/promises'
import { enterChat } from '@tests/chatWalk'
import { journey } from '@tests/journey'
import { expect } from 'vitest'

journey(
  'a new face and name stand at once with a friend who has the chat open',
  async ({ server, openApp }) => {
    const [ming, hong] = [await openApp('小明', '/user/profile'), await openApp('小红')]
    await enterChat(hong, '小明')

    // Only the first request to the storage fails, so the retry button has to appear and its tap
    // has to succeed.
    server.switches.fail('/storage', { times: 1 })
    // The wait begins before the taps that open the chooser, since an event that fires earlier
    // would be missed. It is awaited only where the file is handed over.
    const chooser = ming.waitForEvent('filechooser')
    await ming.getByRole('button', { name: '更换头像' }).tap()
    await ming.getByText('从相册中选取').tap()
    await (await chooser).setFiles('server/media/samples/sea.jpg')
    await ming.getByRole('button', { name: '完成' }).tap()
    await ming.getByRole('button', { name: '上传失败，重试' }).tap()
    await hong.locator('img[src*="/storage/fen/1001/"]').filter({ visible: true }).first().waitFor()

    await ming.getByText('姓名').tap()
    await ming.getByLabel('昵称').fill('爬山的小明')
    await ming.getByRole('button', { name: '保存' }).tap()
    await hong.getByRole('heading', { name: '爬山的小明' }).waitFor()
    // The form closes by itself, shortly after the friend has received the change.
    await ming.getByRole('button', { name: '更换头像' }).waitFor()
    await ming.goBack()
    await ming.getByRole('button', { name: '我的', exact: true }).tap()
    await ming.getByText('爬山的小明').waitFor()
    expect(server.world.accounts.get('1001')!.avatarUrl).toContain('/storage/fen/1001/')
  },
)

journey('a poster is saved where the browser has no share sheet', async ({ openApp }) => {
  const page = await openApp('小明', '/user/qr_code')
  const [code] = await Promise.all([
    page.waitForEvent('download'),
    page.getByRole('button', { name: '保存图片' }).tap(),
  ])
  expect(code.suggestedFilename()).toMatch(/^image_\d+\.png$/)
  await page.goBack()
  await page.getByText('经典高帮帆布鞋').first().tap()
  await page.getByRole('button', { name: '分享' }).tap()
  const place = await page.getByRole('img', { name: '二维码' }).evaluate(placeOnPoster)
  const [poster] = await Promise.all([
    page.waitForEvent('download'),
    page.getByRole('button', { name: '保存并分享图片' }).tap(),
  ])
  expect(poster.suggestedFilename()).toMatch(/^poster_\d+\.png$/)
  await page.getByText('图片已保存到相册').waitFor()
  // The code stands where it stood on the screen.
  const picture = await readFile(await poster.path(), 'base64')
  expect(await page.evaluate(blackness, { picture, ...place })).toBeGreaterThan(0.3)
})

/** Runs in the page. The poster's picture is three times as large as the poster. */
function placeOnPoster(code: Element) {
  // Measured from the poster's corner, as the file knows nothing of the page around it. A code 20
  // pixels to the right of that corner and 60 wide gives x 60 and size 180.
  const poster = code.closest('footer')!.parentElement!.getBoundingClientRect()
  const { x, y, width } = code.getBoundingClientRect()
  return { x: 3 * (x - poster.x), y: 3 * (y - poster.y), size: Math.floor(3 * width) }
}

/** Runs in the page. Tells how much of a picture is black at a place. */
async function blackness({ picture, x, y, size }: { picture: string; x: number; y: number; size: number }) {
  // Only the function's source reaches the page, so it can use its argument and browser globals,
  // but nothing from this module.
  const image = new Image()
  image.src = `data:image/png;base64,${picture}`
  await image.decode()
  const canvas = new OffscreenCanvas(size, size).getContext('2d')!
  // The negative offset brings the wanted square to the canvas's origin; the rest of the picture
  // falls outside.
  canvas.drawImage(image, -x, -y)
  const { data } = canvas.getImageData(0, 0, size, size)
  // Each pixel has four bytes, and only the first, red, is looked at, so a pixel counts once. At
  // size 180, 16,200 dark pixels of 32,400 give 0.5.
  return data.filter((value, at) => at % 4 === 0 && value < 128).length / size ** 2
}

journey('a poster without its pictures is told as failed', async ({ server, openApp }) => {
  // A host that shows its pictures, and lets no other one read them.
  const elsewhere = server.url.replace('127.0.0.1', 'localhost')
  // Both host names lead to the same server, but to the browser they are different origins.
  server.world.accounts.get('1001')!.avatarUrl = `${elsewhere}/media/avatar/1001.svg`
  const page = await openApp('小明', `/product?id=${server.world.mall.catalogue.products[0]!.id}`)
  await page.getByRole('button', { name: '分享' }).tap()
  await page.getByRole('button', { name: '保存并分享图片' }).tap()
  await page.getByText('海报生成失败').waitFor()
})
