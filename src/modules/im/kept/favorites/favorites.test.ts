import { imDevice } from '@tests/imDevice'
import { loadAll } from '@tests/loadAll'
import { openPage, topPage } from '@tests/openPage'
import { server } from '@tests/server'
import { signIn } from '@tests/signIn'
import { signInPhone } from '@tests/signInPhone'
import { beforeEach, expect, it, vi } from 'vitest'
import * as z from 'zod/mini'
import { feedback } from '@/design/overlay/feedback'
import { type Message, messageSchema } from '@/platform/im_engine/records'
import { nav } from '@/platform/navigation'
import { addMessageToFavorites } from './addMessageToFavorites'
import { bookmarkOf } from './bookmarkOf'
import { ChatFavoritesController } from './ChatFavoritesController'
import { FavoriteDetailController } from './detail/FavoriteDetailController'
import type { FavoriteItem } from './FavoriteItem'
import { favoriteItemOf } from './favoriteItemOf'
import { BookmarkPageData } from './KeptFavorite'
import { mediaRows } from './views/mediaRows'

const [ming, hong] = ['1001', '1002']
const message = (contentType: number, fields: object = {}): Message =>
  messageSchema.parse({ contentType, sendID: hong, clientMsgID: 'a', ...fields })
const at = (path: string) => `${server.url}${path}`

// ---- what is kept ----

const picture = { bigPicture: { url: 'http://old/object/a.png' }, snapshotPicture: { url: '/object/s.png' } }
it.each([
  ['a text', message(101, { textElem: { content: '好' } }), { content: '好' }],
  ['a text without its words', message(101), {}],
  [
    'a picture',
    message(102, { pictureElem: picture }),
    { fileUrl: at('/object/a.png'), thumbnailUrl: at('/object/s.png') },
  ],
  [
    'a voice',
    message(103, { soundElem: { sourceUrl: '/object/a.wav', duration: 5 } }),
    { fileUrl: at('/object/a.wav'), duration: 5 },
  ],
  [
    'a video',
    message(104, { videoElem: { videoUrl: '/object/a.mp4', duration: 8 } }),
    { fileUrl: at('/object/a.mp4'), duration: 8 },
  ],
  [
    'a file',
    message(105, { fileElem: { sourceUrl: '/object/a.pdf', fileName: 'a.pdf', fileSize: 3 } }),
    { content: 'a.pdf', fileUrl: at('/object/a.pdf'), size: 3 },
  ],
  ['a mention', message(106, { atTextElem: { text: '@小明 来' } }), { content: '@小明 来' }],
  [
    'a card',
    message(108, { cardElem: { nickname: '小刚', faceURL: '/a.png' } }),
    { content: '小刚', fileUrl: '/a.png' },
  ],
  ['a place', message(109, { locationElem: { description: '灵隐寺' } }), { content: '灵隐寺' }],
  ['an answer', message(114, { quoteElem: { text: '好' } }), { content: '好' }],
  ['a sticker', message(115), {}],
  ['a notice', message(1504, { notificationElem: { detail: '{"notificationName": 7}' } }), { content: '7' }],
  ['a notice that can’t be read', message(1504, { notificationElem: { detail: '[' } }), {}],
])('describes %s to the server', (_, message, fields) => {
  const { message: json, ...bookmark } = bookmarkOf(message)
  expect(bookmark).toEqual({ bookmarkType: message.contentType, belongUserId: hong, ...fields })
  expect(messageSchema.parse(JSON.parse(json))).toEqual(message)
})

it('reads what the server has, in all its forms', () => {
  const text = JSON.stringify({ ...message(101), attachedInfo: 'of another phone' })
  const one = { id: 7, bookmarkType: '104', size: 'x', createTime: '2025-03-15 10:20:30', message: text }
  const two = { id: '8', nickName: '小红', message: JSON.stringify(text) }
  const month = { createMonth: '2025-03', userBookmarkVos: [one, two] }
  const read = (data: unknown) => z.parse(BookmarkPageData, data)
  const { list, total } = read({ list: [month, null], pagination: { total: '25' } })
  expect([total, list]).toEqual([25, read([one, two]).list])
  expect(list.map(favoriteItemOf)).toMatchObject([
    { id: '7', contentType: 'video', senderName: '未知', content: '[视频]', timeLabel: '2025-03-15 10:20' },
    { id: '8', contentType: 'text', senderName: '小红', content: '', timeLabel: '', message: message(101) },
  ])
  expect([read(null), read('x')]).toEqual(Array(2).fill({ list: [], came: 0, total: null }))
})

it('lays pictures out by month, three in a row, the newest month first', () => {
  const kept = ['2025-09-02', '2025-12-01', '', '2025-12-02', '2025-12-03', '2025-12-04', '2025-10-01']
  const rows = mediaRows(kept.map((timeLabel) => ({ timeLabel }) as FavoriteItem))
  expect(rows.map((row) => ('month' in row ? row.month : row.items.length))).toEqual([
    ...['未知月份', 1, '2025年12月', 3, 1, '2025年10月', 1, '2025年9月', 1],
  ])
})

// ---- the page ----

beforeEach(() => signIn())
const bookmarks = () => server.world.bookmarks.of(ming)
const open = async () => {
  const controller = await openPage(ChatFavoritesController, '/chat/favorites')
  await loaded(controller)
  return controller
}
const loaded = ({ tabs, currentTab }: ChatFavoritesController) =>
  vi.waitUntil(() => tabs[currentTab]!.list.isLoaded && tabs[currentTab]!.list.state === 'idle')
const shown = ({ tabs }: ChatFavoritesController, tab = 0) =>
  tabs[tab]!.list.items.map(({ content }) => content)
const keep = (content: string) =>
  addMessageToFavorites(message(101, { textElem: { content }, clientMsgID: content }))

it('keeps a message, and finds it by its kind and by a word', async () => {
  await keep('周六七点半')
  expect(feedback.shown?.text).toBe('收藏成功')
  const controller = await open()
  expect(shown(controller)[0]).toBe('周六七点半')
  controller.onTabChanged(1)
  await loaded(controller)
  expect(shown(controller, 1)).toEqual(['[视频]', '[图片]'])
  vi.spyOn(globalThis, 'fetch')
  controller.onTabChanged(0)
  expect(fetch).toHaveBeenCalledTimes(0)
  for (const text of ['周', '周六']) controller.search.write(text)
  await vi.waitFor(() => expect(shown(controller)).toEqual(['周六七点半']))
  expect(fetch).toHaveBeenCalledTimes(1)
  // The other tab still shows all favourites. It searches when it is shown.
  controller.onTabChanged(1)
  await vi.waitFor(() => expect(shown(controller, 1)).toEqual([]))
  controller.search.write('')
  await vi.waitFor(() => expect(shown(controller, 1)).toHaveLength(2))
})

it('deletes one from all tabs, leaves none out behind it, and says so on its own page', async () => {
  for (let no = 0; no < 20; no++) await keep(`第${no}条`)
  const controller = await open()
  const [first] = controller.tabs[0]!.list.items
  void controller.openActions(first!)
  nav.back('delete')
  await vi.waitUntil(() => nav.stack.length === 3)
  nav.back(true)
  await vi.waitUntil(() => bookmarks().every(({ id }) => id !== first!.id))
  await loaded(controller)
  await loadAll(controller.tabs[0]!.list)
  expect(controller.tabs[0]!.list.items.map(({ id }) => id)).toEqual(bookmarks().map(({ id }) => id))

  const [item] = controller.tabs[0]!.list.items
  const detail = await openPage(FavoriteDetailController, '/chat/favorite_detail', { item: item! })
  void detail.openActions()
  nav.back('delete')
  await vi.waitUntil(() => nav.stack.length === 4)
  nav.back(true)
  await vi.waitUntil(() => nav.top?.name === '/chat/favorites')
  expect(feedback.shown?.text).toBe('删除成功')
  expect(shown(controller)).not.toContain(item!.content)
  expect(await topPage(ChatFavoritesController)).toBe(controller)
})

it('lists none any more that was deleted without an answer, on its own page too', async () => {
  const controller = await open()
  const [item] = controller.tabs[0]!.list.items
  const detail = await openPage(FavoriteDetailController, '/chat/favorite_detail', { item: item! })
  server.switches.lose('/api/app/user/bookmark/delete')
  const deleting = detail.openActions()
  nav.back('delete')
  await vi.waitUntil(() => nav.stack.length === 4)
  nav.back(true)
  await expect(deleting).rejects.toThrow()
  await vi.waitFor(() => expect(shown(controller)).not.toContain(item!.content))
})

it.each([
  ['one of two', [{ userID: hong }, { userID: '1004' }], '转发成功'],
  ['nobody', [{ userID: '1004' }], '转发失败'],
])('forwards the message after the words that go with it: %s gets it', async (_, checkedList, toast) => {
  await signInPhone()
  const friend = await imDevice()
  await friend.enter(hong)
  const heard = friend.hear('newMessage')
  const controller = await open()
  const voice = controller.tabs[0]!.list.items.find(({ contentType }) => contentType === 'voice')!
  void controller.openActions(voice)
  nav.back('forward')
  await vi.waitUntil(() => nav.top?.name === '/chat/forward_select')
  nav.back({ checkedList, customEx: ' 听听 ' })
  await vi.waitFor(() => expect(feedback.shown?.text).toBe(toast))
  expect(heard.map(({ contentType, textElem }) => textElem?.content ?? contentType)).toEqual(
    checkedList.length > 1 ? ['听听', 103] : [],
  )
})
