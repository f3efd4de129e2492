/*
 * Puts versions of the built application on the servers while phones use it, and checks which one
 * a phone opens. Versions are folders: the injected build and copies made from it, some of them
 * damaged on purpose. A journey usually opens the application, waits until its files are kept,
 * deploys, and then reloads or passes time. The attribute data-version on the html element tells
 * which version is open; the first one has none. The folders are shared by the journeys, so
 * whoever cuts a file must also restore it.
 */
import { readdirSync, readFileSync, statSync, writeFileSync } from 'node:fs'
import { enterChat } from '@tests/chatWalk'
import { type Journey, journey } from '@tests/journey'
import { newerVersion } from '@tests/newerVersion'
import { passTimeUntil } from '@tests/passTime'
import { untilKept } from '@tests/untilKept'
import type { Page } from 'playwright-core'
import { expect, inject } from 'vitest'

const first = inject('dist')
const second = newerVersion(first, '2')
const third = newerVersion(first, '3')

/** Gives a function that tells whether the document has been loaded anew since. */
async function markDocument(page: Page) {
  // The mark lives in the document itself: it outlasts navigation inside the application and
  // disappears with a real load.
  await page.evaluate(() => document.body.setAttribute('data-marked', ''))
  return async () => (await page.locator('body[data-marked]').count()) === 0
}

/** Opens a page whose code isn't fetched ahead. */
async function openAgreement(page: Page) {
  await page.getByRole('button', { name: '我的' }).tap()
  await page.getByText('用户设置').tap()
  await page.getByText('用户协议').tap()
}

journey(
  'new versions on the servers take nothing from whoever goes on, and open whole with the next start',
  async ({ openApp, deploy }) => {
    const page = await openApp('小明')
    await untilKept(page)
    const isRenewed = await markDocument(page)
    // Goes through a whole rollout twice: both versions side by side, then the new one alone. The
    // agreement opened afterwards hasn't been fetched ahead, so its code is needed when only the
    // third version is deployed.
    for (const versions of [[first, second], [second], [third, second], [third]]) {
      deploy(...versions)
      await enterChat(page, '周末爬山')
      await page.getByLabel('输入消息').fill(`等我${versions.length}下`)
      await page.goBack()
    }
    await openAgreement(page)
    await page.getByText('萤伴用户服务协议').waitFor()
    expect(await isRenewed()).toBe(false)

    await page.goBack()
    await page.goBack()
    const setOffline = (isOffline: boolean) => page.context().setOffline(isOffline)
    // Without a network the reload can succeed only with what the phone has kept.
    await setOffline(true)
    await page.reload()
    await page.getByText('用户设置').waitFor()
    await setOffline(false)
    await page.reload()
    // The offline start that follows needs the third version complete on the phone, so this has to
    // be waited for before the network goes.
    await untilKept(page, '3')
    await setOffline(true)
    await page.reload()
    await page.getByText('用户设置').waitFor()
    expect(await page.locator('html').getAttribute('data-version')).toBe('3')
  },
)

journey(
  'while one of two servers is still old, each start opens a whole version',
  async ({ openApp, deploy }) => {
    const page = await openApp('小明')
    await untilKept(page)
    deploy(first, second)
    // Several starts, because a single one could pass by luck while two versions are being served.
    for (let start = 0; start < 4; start++) {
      await page.reload()
      await page.getByRole('button', { name: '首页' }).waitFor()
    }
    await openAgreement(page)
    await page.getByText('萤伴用户服务协议').waitFor()
  },
)

journey('a newer version that is slow to arrive keeps nothing else waiting', async (walk) => {
  const { server, openApp, deploy } = walk
  const page = await openApp('小明', '/user/address')
  await untilKept(page)
  deploy(second)
  const list = readdirSync(`${second}/assets`).find((file) => /^index.*json$/.test(file))
  // The browser has it from now on, so the worker comes as far as the files themselves.
  await page.evaluate(async (file) => (await fetch(`/assets/${file}`)).text(), list)
  // Held until the journey ends. The address page must appear although the files of the second
  // version don't arrive.
  server.switches.hold('/assets')
  await page.reload()
  await page.getByText('文三路').waitFor()
})

/**
 * Leaves only half of a script on the server: of the largest one with such a name, since phones get the small ones with
 * the list of all files. Gives what brings the rest.
 */
function cutInHalf(version: string, name: string) {
  const paths = readdirSync(`${version}/assets`)
    .filter((file) => file.startsWith(name) && file.endsWith('.js'))
    .map((file) => `${version}/assets/${file}`)
  const path = paths.reduce((one, other) => (statSync(one).size > statSync(other).size ? one : other))
  const whole = readFileSync(path)
  // An odd length is rounded down: of 101 bytes the first 50 stay. The whole content remains in
  // memory for the function returned below.
  writeFileSync(path, whole.subarray(0, whole.length / 2))
  return () => writeFileSync(path, whole)
}

journey('a newer version opens once none of its files is only half there', async ({ openApp, deploy }) => {
  const page = await openApp('小明')
  await untilKept(page)
  const complete = cutInHalf(second, 'first-')
  deploy(second)
  // In the first two rounds the script is still cut, and two reloads in a row must stay at the
  // first version, whose attribute is null. The third round restores the script, reloads so that
  // the version can be fetched, waits until it is kept, and expects '2' after one more reload.
  for (const version of [null, null, '2']) {
    if (version) {
      complete()
      await page.reload()
      await untilKept(page, version)
    }
    await page.reload()
    await page.getByRole('button', { name: '首页' }).waitFor()
    expect(await page.locator('html').getAttribute('data-version')).toBe(version)
  }
})

journey(
  'a version that a proxy has changed on its way is kept like any other',
  async ({ openApp, deploy }) => {
    const changed = newerVersion(first, '4')
    for (const file of readdirSync(`${changed}/assets`).filter((name) => /\.(js|css)$/.test(name))) {
      const path = `${changed}/assets/${file}`
      // Changes the bytes but not the meaning: 'a;\nb;\n' becomes 'a;\r\nb'. The end is trimmed
      // first, since otherwise the last semicolon would stand before a line break and not be
      // found.
      writeFileSync(path, String(readFileSync(path)).trimEnd().replaceAll('\n', '\r\n').replace(/;$/, ''))
    }
    deploy(changed)
    await untilKept(await openApp(), '4')
  },
)

journey(
  'a chat whose code was only half on the server opens once it is whole',
  async ({ openApp, deploy, moveClock }) => {
    // Cut before the version is deployed and the phone opened, so the phone can't have got the
    // whole script earlier.
    const complete = cutInHalf(third, 'Chat')
    deploy(third)
    const page = await openApp('小明')
    await enterChat(page, '周末爬山')
    await page.getByText('页面加载失败').waitFor()
    complete()
    // Nothing is tapped or reloaded after the script is whole again; the chat has to recover by
    // itself as time passes.
    await passTimeUntil(moveClock, () => page.getByLabel('输入消息').isVisible())
  },
)

journey('messages come although their code was lost at the first start', async ({ openApp, server }) => {
  server.switches.fail('/assets/messaging', { status: 404 })
  const page = await openApp('小明')
  // So many haven't been read.
  await page.getByRole('navigation').getByText(/^\d+$/).waitFor()
})

/** A phone that could keep nothing yet, before a page whose code doesn't arrive. */
async function missPage({ server, openApp }: Journey) {
  // The worker is cut as well, since it could otherwise have kept the page's code before the page
  // is opened. Both cuts must be in place before the application starts.
  const undos = [server.switches.cut('/worker.js'), server.switches.cut('/assets/MarkdownPage')]
  const page = await openApp('小明')
  await openAgreement(page)
  await page.getByText('页面加载失败').waitFor()
  const mend = () => {
    for (const undo of undos) undo()
  }
  return { page, mend }
}

journey('a page whose code didn’t arrive comes when the network is back', async (walk) => {
  const { page, mend } = await missPage(walk)
  mend()
  await passTimeUntil(walk.moveClock, () => page.getByText('萤伴用户服务协议').isVisible())
  // Going back must lead to the settings from which the agreement was opened, so the recovery has
  // kept the way there.
  await page.getByRole('button', { name: '返回' }).tap()
  await page.getByText('账户安全').waitFor()
})

journey('a page that has left the servers comes with the newer version', async (walk) => {
  const { page, mend } = await missPage(walk)
  // Deployed before the network is mended, so that the first attempt to succeed already meets the
  // second version. The page's text and the attribute '2' together show that the document was
  // loaded anew at the same page.
  walk.deploy(second)
  mend()
  await passTimeUntil(walk.moveClock, () => page.getByText('萤伴用户服务协议').isVisible())
  expect(await page.locator('html').getAttribute('data-version')).toBe('2')
})

journey('who would lose something by a reload is asked, and only when a page is opened', async (walk) => {
  const { server, openApp, deploy, moveClock } = walk
  const undo = server.switches.cut('/worker.js')
  const page = await openApp()
  await page.getByRole('button', { name: '我的' }).tap()
  await page.getByText('登录/注册').tap()
  await page.getByText('账号登录').tap()
  // This unsaved input is what a reload would destroy, and the reason for the question further
  // down.
  await page.getByPlaceholder('请输入密码').fill('abc123')
  deploy(second)
  undo()
  await page.getByText('《隐私权政策》').tap()
  await passTimeUntil(moveClock, () => page.getByText('未保存的内容将会丢失').isVisible())
  await page.getByRole('button', { name: '稍后' }).tap()
  await page.getByRole('button', { name: '返回' }).tap()
  // After 稍后 and the way back, ten seconds pass without a page being opened. The password must
  // still be there, so no reload has happened meanwhile.
  await moveClock(10_000)
  expect(await page.getByPlaceholder('请输入密码').inputValue()).toBe('abc123')

  // Opening the page again brings the question again. Agreeing to it must end on the page that was
  // asked for, not at the start.
  await page.getByText('《隐私权政策》').tap()
  await page.getByRole('dialog').getByRole('button', { name: '重新加载' }).tap()
  await page.getByText('隐私政策', { exact: true }).waitFor()
})
