import { openChat } from '@tests/openChat'
import { openPage } from '@tests/openPage'
import { server } from '@tests/server'
import { signInPhone } from '@tests/signInPhone'
import { expect, it, vi } from 'vitest'
import { feedback } from '@/design/overlay/feedback'
import { dayKey } from '@/modules/im/messages/time/dayKey'
import { nav } from '@/platform/navigation'
import { writeTime } from '../../../../../server/world/writeTime'
import { FeaturedItem } from './FeaturedItem'
import { FeaturedMessagesController } from './FeaturedMessagesController'
import { favoriteOfFeatured } from './favoriteOfFeatured'

const [ming, gang] = ['1001', '1003']
const groupID = '1680000001'

async function open(userID?: string) {
  await signInPhone(userID)
  await openChat({ groupID })
  const controller = await openPage(FeaturedMessagesController, '/chat/essence', { groupID })
  await loaded(controller)
  return controller
}
const loaded = ({ list }: FeaturedMessagesController) =>
  vi.waitUntil(() => list.isLoaded && list.state === 'idle')
const shown = ({ list }: FeaturedMessagesController) => list.items.map(({ contentType }) => contentType)

it('lists what the group keeps, by day and by word', async () => {
  const controller = await open()
  expect(shown(controller)).toEqual(['text', 'video', 'image'])
  const moments = server.world.featured.of(ming, groupID).map(({ createTime }) => createTime)
  await vi.waitFor(() => expect(controller.availableDates).toEqual(new Set(moments.map(dayKey))))
  controller.search.write('十里琅珰')
  await vi.waitFor(() => expect(shown(controller)).toEqual(['text']))
  // A text that is typed while the last search is still running counts too.
  controller.setDateFilter('2020-01-01')
  controller.search.write('')
  await vi.waitFor(() => expect(controller.list.isEmpty).toBe(true))
  nav.back()
  const ofDay = await openPage(FeaturedMessagesController, '/chat/essence', {
    groupID,
    createDay: writeTime(moments[0]!).slice(0, 10),
  })
  await loaded(ofDay)
  expect(shown(ofDay)).toEqual(['text'])
})

it('lets those who may take a message back, for everybody', async () => {
  const controller = await open()
  await vi.waitUntil(() => controller.canRemove)
  const [first] = controller.list.items
  const removing = controller.removeFeatured(first!)
  nav.back(true)
  await removing
  expect(feedback.shown?.text).toBe('已移除消息加精')
  expect(shown(controller)).toEqual(['video', 'image'])

  const member = await open(gang)
  expect([shown(member), member.canRemove]).toEqual([['video', 'image'], false])
  const refused = member.removeFeatured(member.list.items[0]!)
  nav.back(true)
  await refused
  expect(feedback.shown?.text).toBe('移除失败，请稍后重试')
  expect(shown(member)).toEqual(['video', 'image'])
})

it('shows no message any more that was taken back without an answer', async () => {
  const controller = await open()
  server.switches.lose('/api/app/im/group/featured/delete')
  const removing = controller.removeFeatured(controller.list.items[0]!)
  nav.back(true)
  await removing
  expect(feedback.shown?.text).toBe('移除失败，请稍后重试')
  await vi.waitFor(() => expect(shown(controller)).toEqual(['video', 'image']))
})

it('shows a record that lacks most of itself', () => {
  const item = (record: object) => favoriteOfFeatured(FeaturedItem.parse(record))
  expect(item({ bookmarkType: 105, size: '500' })).toMatchObject({
    senderName: '未知用户',
    senderInitial: '?',
    timeLabel: '',
    content: '未命名文件',
    sizeLabel: '0.5KB',
  })
  expect(item({ bookmarkType: 102, fileUrl: '/a.png', message: '[' }).thumbnailUrl).toBe('/a.png')
  expect(item({ bookmarkType: 104, fileUrl: '/a.mp4', duration: 65 })).toMatchObject({
    thumbnailUrl: '',
    durationLabel: '01:05',
  })
})
