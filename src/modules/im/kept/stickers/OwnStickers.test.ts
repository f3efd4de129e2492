import 'fake-indexeddb/auto'
import { openPage } from '@tests/openPage'
import { server } from '@tests/server'
import { signIn } from '@tests/signIn'
import { beforeEach, expect, it, vi } from 'vitest'
import { feedback } from '@/design/overlay/feedback'
import { ContentType } from '@/platform/im_engine/codes'
import type { Message } from '@/platform/im_engine/records'
import { nav } from '@/platform/navigation'
import { find } from '@/platform/registry'
import { keepSticker } from './keepSticker'
import { StickerAddController } from './manage/StickerAddController'
import { OwnStickers } from './OwnStickers'

const sticker = (url: string) =>
  ({
    clientMsgID: `id of ${url}`,
    contentType: ContentType.face,
    faceElem: { index: -1, data: url },
  }) as Message

/** Keeps a sticker from a chat. Returns what the user is told. */
async function keep(url: string) {
  await keepSticker(sticker(url))
  return feedback.shown?.text
}

const kept = async () => {
  const stickers = find(OwnStickers)
  await stickers.settled()
  return stickers.list.value?.map(({ remoteData }) => remoteData)
}

// Another user has used the phone before.
beforeEach(async () => {
  await signIn('1004')
  await kept()
})

it('keeps each sticker once, the newest first, on all phones of its owner', async () => {
  await signIn()
  expect(await keep('/a.gif')).toBe('已添加到表情收藏')
  expect(await keep('/b.gif')).toBe('已添加到表情收藏')
  expect(await keep('/a.gif')).toBe('该表情已在收藏列表中')
  expect(await kept()).toEqual(['/b.gif', '/a.gif'])

  await signIn('1003')
  expect(await kept()).toEqual([])
  await signIn()
  expect(await kept()).toEqual(['/b.gif', '/a.gif'])
})

it('shows what another phone has added, at the next start and when they are opened', async () => {
  await signIn()
  await keep('/a.gif')
  const addElsewhere = (stickerId: string) => {
    const facts = { packId: '', name: '', width: 0, height: 0, thumbnailUrl: '', originalUrl: stickerId }
    server.world.stickers.add('1001', { stickerId, ...facts })
  }
  addElsewhere('/b.gif')
  await signIn('1003')
  await signIn()
  expect(await kept()).toEqual(['/a.gif'])
  await vi.waitFor(async () => expect(await kept()).toEqual(['/b.gif', '/a.gif']))
  addElsewhere('/c.gif')
  await find(OwnStickers).refresh()
  expect(await kept()).toEqual(['/c.gif', '/b.gif', '/a.gif'])
})

it('knows them without a network once this phone has them, and tells a failure as one', async () => {
  await signIn()
  await keep('/a.gif')
  await signIn('1003')
  await keep('/c.gif')
  await signIn()
  await signIn('1003')
  server.switches.fail('/api/app/im/sticker')
  expect(await kept()).toEqual(['/c.gif'])
  expect(await keep('/d.gif')).toBe('添加失败')
  expect(await kept()).toEqual(['/c.gif'])
})

it('keeps one whose answer was lost, once', async () => {
  await signIn()
  server.switches.lose('/api/app/im/sticker/fav/add')
  expect(await keep('/a.gif')).toBe('已添加到表情收藏')
  expect([await kept(), server.world.stickers.of('1001').length]).toEqual([['/a.gif'], 1])
})

it('shows nobody the stickers of whoever has signed in while one was on its way', async () => {
  await signIn('1003')
  await keep('/c.gif')
  await signIn()
  const release = server.switches.hold('/api/app/im/sticker/fav/add')
  await kept()
  const request = vi.spyOn(globalThis, 'fetch')
  const keeping = keep('/a.gif')
  await vi.waitUntil(() => request.mock.calls.length > 0)
  await signIn('1003')
  expect(await kept()).toEqual(['/c.gif'])
  release()
  await keeping
  await signIn()
  expect(await kept()).toEqual(['/a.gif'])
})

it('holds a hundred', async () => {
  await signIn()
  for (let at = 0; at < 99; at++) {
    const { faceElem, clientMsgID } = sticker(`/${at}.gif`)
    const url = faceElem!.data
    const facts = { packId: '', name: '', width: 0, height: 0, thumbnailUrl: url, originalUrl: url }
    server.world.stickers.add('1001', { stickerId: clientMsgID, ...facts })
  }
  expect(await keep('/hundredth.gif')).toBe('已添加到表情收藏')
  expect(await keep('/more.gif')).toBe('收藏已满，最多100个')
})

it('deletes the chosen ones, also those that another phone has deleted, but none that the server keeps', async () => {
  await signIn()
  for (const url of ['/a.gif', '/b.gif', '/c.gif']) await keep(url)
  const page = await openPage(StickerAddController, '/chat/sticker_add')
  page.onTapManage()
  const [c, b, a] = page.stickers.list.value!
  const deleteSelected = async () => {
    const deleting = page.onTapDelete()
    nav.top!.close(true)
    await deleting
    return [feedback.shown?.text, await kept()]
  }
  for (const one of [a!, b!, c!, b!]) page.onTapSticker(one)
  expect(page.selectedIds).toEqual([a!.stickerId, c!.stickerId])
  server.world.stickers.drop('1001', c!.stickerId)
  expect(await deleteSelected()).toEqual(['已删除2个表情', ['/b.gif']])

  page.onTapSticker(b!)
  server.switches.fail('/api/app/im/sticker/fav/remove')
  expect(await deleteSelected()).toEqual(['操作失败，请重试', ['/b.gif']])
})
