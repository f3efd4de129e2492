import { server } from '@tests/server'
import { signInPhone } from '@tests/signInPhone'
import { beforeEach, expect, it, vi } from 'vitest'
import { feedback } from '@/design/overlay/feedback'
import { miniPrograms } from '@/platform/companion_apps/miniPrograms'
import { imEngine } from '@/platform/im_engine'
import { nav } from '@/platform/navigation'
import { applets } from './applets'
import '@tests/application'

const offer = vi.spyOn(miniPrograms, 'offer')

beforeEach(async () => {
  await signInPhone('1001')
  vi.spyOn(miniPrograms, 'open').mockImplementation(() => {})
  vi.spyOn(nav, 'to').mockResolvedValue({ checkedList: [{ userID: '1002' }] } as never)
})

it('starts again after a start that has failed, and opens nothing for who has gone elsewhere', async () => {
  const open = vi.mocked(miniPrograms.open)
  server.switches.fail('/api/app/base/comm/param', { times: 1 })
  await applets.open('shop')
  expect(open).not.toHaveBeenCalled()
  await applets.open('shop')
  expect(open).toHaveBeenCalledOnce()
  const opening = applets.reopen('shop')
  nav.restore([{ name: '/' }])
  await opening
  expect(open).toHaveBeenCalledOnce()
})

/** What the application answers when a mini-program calls one of its operations. */
async function call(operation: string, params: unknown) {
  await applets.open('shop')
  return offer.mock.calls.findLast(([name]) => name === operation)![1](params)
}

it.each<[string, params: unknown, sent: object]>([
  ['transferToFriend', { imageUrl: null, id: 42 }, { customType: 206, imageUrl: null, id: '42' }],
  ['redEnvelope', { imageUrl: ['x'], shareCode: 'ab' }, { customType: 207, imageUrl: null, shareCode: 'ab' }],
  ['redEnvelope', null, { customType: 207, shareCode: null }],
])('hands over each value that a mini-program names: %s %o', async (operation, params, sent) => {
  const create = vi.spyOn(imEngine, 'createCustomMessage')
  expect(await call(operation, params)).toEqual({ success: true })
  expect(JSON.parse(create.mock.lastCall![0].data)).toMatchObject(sent)
})

it('says that a gift was not sent, to the user and to the mini-program', async () => {
  vi.spyOn(imEngine, 'sendMessage').mockRejectedValueOnce(new Error('Refused'))
  await expect(call('transferToFriend', { id: '7' })).rejects.toThrow()
  expect(feedback.shown?.text).toBe('发送失败')
})
