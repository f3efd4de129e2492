/*
 * Puts messages into chats, partly straight through the local server's world and partly through
 * the page, and checks what their readers see. One table pairs each sample content with the sight
 * that proves it was drawn, and serves both the sending and the search through the group. The
 * other journeys follow a message further: from a quote to its source, on to other chats, and from
 * a refusal to a second attempt.
 */
import { randomUUID } from 'node:crypto'
import { enterChat, write } from '@tests/chatWalk'
import { journey } from '@tests/journey'
import { readToast } from '@tests/toasts'
import type { Locator, Page } from 'playwright-core'
import { expect } from 'vitest'
import { type Content, cards, media, texts } from '@/gallery/sampleContents'
import { ErrorCode } from '@/platform/im_engine/codes'
import { ImSwitches } from '../server/im/ImSwitches'
import type { LocalServer } from '../server/startServer'

const [ming, hong, gang] = ['1001', '1002', '1003']

/** A message of each kind, and what its reader sees. The newest one is first. */
const KINDS: [Content, see: (page: Page) => Locator][] = [
  [cards.miniProgram, (page) => page.getByText('爬山报名')],
  [cards.redEnvelope, (page) => page.getByText('美女姐姐发出的红包快来领取吧～')],
  [cards.gift, (page) => page.getByText('期权转增 | 共创长期价值')],
  [cards.meetingShare, (page) => page.getByText('05-09 14:00', { exact: true })],
  [cards.meetingInvitation, (page) => page.getByText('会议时间:2026-05-09 14:00 - 2026-05-09 15:00')],
  [cards.location, (page) => page.getByText('灵隐寺(公交站)')],
  [cards.card, (page) => page.getByText('个人名片')],
  [cards.file, (page) => page.getByText('1.75 MB')],
  [media.sticker, (page) => page.getByAltText('动画表情')],
  [media.face, (page) => page.getByText('😃')],
  [media.video, (page) => page.getByText('00:08')],
  [media.high, (page) => page.getByAltText('图片')],
  [texts.voice, (page) => page.getByLabel('语音 5 秒')],
  [texts.quotedFile, (page) => page.getByText('小刚: 十里琅珰徒步路线与补水点说明.pdf')],
  [texts.mention, (page) => page.getByText('@小明 你开车还是坐地铁')],
  [texts.markup, (page) => page.getByText('都只是文字')],
  [texts.links, (page) => page.getByRole('link')],
]

function fillGroup({ world: { im } }: LocalServer) {
  const { groupID } = im.groups.joinedBy(ming).find(({ facts }) => facts.groupName === '周末爬山')!
  // `reverse` works in place, so it gets a copy: `KINDS` must keep its order for the search later.
  // The last entry is sent first, which makes the first entry the newest.
  for (const [at, [content]] of [...KINDS].reverse().entries()) {
    const message = { clientMsgID: randomUUID(), ...content }
    // The senders take turns: `at` 0 goes out from 1001, 1 from 1002, 2 from 1001 again.
    im.messages.send([ming, hong][at % 2]!, { message, groupID })
  }
  // Comes after the messages, so its notice stands at the newest end of the chat, where the
  // journey looks before it scrolls. The 90 seconds must read as 1分钟30秒.
  im.groups.muteMember(hong, { groupID, userID: gang, seconds: 90 })
}

/** Scrolls up until this can be seen. */
async function find(page: Page, sight: Locator) {
  // The wheel scrolls what lies under the mouse, so the mouse has to stand over the messages
  // first.
  await page.mouse.move(180, 400)
  const look = async () => {
    // Some sights may match several elements, and `isVisible` throws on more than one. `first`
    // prevents that.
    if (await sight.first().isVisible()) return true
    await page.mouse.wheel(0, -300)
    // A busy machine draws late: several turns at once could lead past what is looked for.
    await page.evaluate(() => new Promise(requestAnimationFrame))
    return false
  }
  await expect.poll(look, { interval: 50 }).toBe(true)
}

journey('a group shows every kind of message', async ({ server, openApp }) => {
  fillGroup(server)
  const page = await openApp('小明')
  await enterChat(page, '周末爬山')
  await page.getByText('小刚 被 小红 禁言1分钟30秒').waitFor()
  // Has to go from the newest to the oldest, because `find` scrolls up only and can't return to
  // something it has passed.
  for (const [, see] of KINDS) await find(page, see(page))
})

journey('a quote leads to the message that it answers', async ({ openApp }) => {
  const page = await openApp('小明')
  await enterChat(page, '周末爬山')
  // Holding the pointer down for 600 ms turns the click into a long press.
  await page.getByText('小明: 能去').click({ delay: 600 })
  await page.getByText('定位到原文位置').click()
  await page.getByText('能去', { exact: true }).waitFor()
})

journey('a message is passed on to a friend and a group, after some words', async ({ openApp }) => {
  const [page, hongsPage] = [await openApp('小明'), await openApp('小红')]
  await enterChat(page, '周末爬山')
  await page.getByText('登山杖我有两根，谁要用').click({ delay: 600 })
  await page.getByRole('menuitem', { name: '转发' }).click()
  await page.getByRole('button', { name: '多选' }).click()
  for (const name of ['小红', '高三（2）班']) await page.getByRole('button', { name }).click()
  await page.getByText('下一步').click()
  await page.getByLabel('请输入留言消息~').fill('你要吗')
  // A detour after the words were typed. They must still be sent when the user comes back from it.
  await page.getByRole('button', { name: '高三（2）班' }).click()
  await page.getByRole('button', { name: '返回' }).click()
  await page.getByRole('button', { name: '发送' }).click()
  await readToast(page, '转发成功')
  await enterChat(hongsPage, '小明')
  for (const text of ['你要吗', '登山杖我有两根，谁要用']) await hongsPage.getByText(text).waitFor()
})

journey('a refused message tells why, and goes out with a tap on its mark', async ({ server, openApp }) => {
  const [page, hongsPage] = [await openApp('小明'), await openApp('小红')]
  await enterChat(page, '小红')
  await enterChat(hongsPage, '小明')
  // Set before the message is written. The refusal must not outlast this one send, because the tap
  // on 重新发送 has to get through.
  new ImSwitches(server).failSends(ming, ErrorCode.blacklisted, 1)
  await write(page, '在吗')
  await page.getByText('消息已发出，但被对方拒收了').waitFor()
  await page.getByLabel('重新发送').click()
  await hongsPage.getByText('在吗').waitFor()
  await page.getByLabel('重新发送').waitFor({ state: 'detached' })
})
