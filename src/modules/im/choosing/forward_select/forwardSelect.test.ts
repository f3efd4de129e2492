import { topPage } from '@tests/openPage'
import { signInPhone } from '@tests/signInPhone'
import { when } from '@tests/when'
import { beforeEach, expect, it } from 'vitest'
import type { ForwardSelectArgs } from '@/core/messaging/ForwardChoice'
import { feedback } from '@/design/overlay/feedback'
import { nav } from '@/platform/navigation'
import { ChatForwardController } from './ChatForwardController'

beforeEach(() => signInPhone())

const names = ({ filteredList }: ChatForwardController) => filteredList.map(({ nickname }) => nickname)

async function open(args: ForwardSelectArgs = {}) {
  const answer = nav.to('/chat/forward_select', args)
  const controller = await topPage(ChatForwardController)
  await when(() => names(controller).length >= (args.onlyFriends ? 2 : 5))
  return { controller, answer }
}

it('answers whom the user has chosen, in that order, and the text to send along', async () => {
  const { controller, answer } = await open()
  const page = nav.top
  const [gang, hong, hiking] = controller.filteredList
  controller.isMultiSelect = true
  await controller.confirm()
  expect(feedback.shown?.text).toBe('请选择联系人')
  for (const target of [hiking, gang, hong, gang]) controller.onTap(target!)

  // The user cancels first, and then confirms.
  for (const words of [undefined, '看看这个']) {
    expect(nav.top).toBe(page)
    const isDone = controller.confirm()
    expect(nav.top).not.toBe(page)
    nav.back(words)
    await isDone
  }
  expect(await answer).toEqual({
    checkedList: [{ groupID: '1680000001' }, { userID: '1002' }],
    customEx: '看看这个',
  })
})

it.each<[ForwardSelectArgs, title: string, many: string]>([
  [{}, '选择聊天', '选择联系人'],
  [{ scene: 'sendUserCard', onlyFriends: true }, '选择朋友', '选择朋友'],
  [{ pageTitle: '转赠给' }, '转赠给', '转赠给'],
  [{ pageTitle: ' ' }, '选择聊天', '选择联系人'],
])('is titled after its purpose: %o', async (args, title, many) => {
  const { controller } = await open(args)
  expect(controller.title).toBe(title)
  controller.isMultiSelect = true
  expect(controller.title).toBe(many)
})

it('finds friends and groups by a part of their names', async () => {
  const { controller } = await open()
  controller.keyword = ' 小 '
  expect(names(controller)).toEqual(['小刚', '小红', '小区水果团购'])
  nav.back()
  expect(names((await open({ onlyFriends: true })).controller)).toEqual(['小刚', '小红'])
})
