import { signIn } from '@tests/signIn'
import { beforeEach, expect, it, vi } from 'vitest'
import { CustomType } from '@/core/messaging/CustomType'
import { feedback } from '@/design/overlay/feedback'
import { miniPrograms } from '@/platform/companion_apps/miniPrograms'
import { type Message, messageSchema } from '@/platform/im_engine/records'
import { nav } from '@/platform/navigation'
import { tapAppletShare, tapRedEnvelope } from './taps'

const card = (payload: object): Message =>
  messageSchema.parse({ contentType: 110, customElem: { data: JSON.stringify(payload) } })

beforeEach(() => signIn())

it('opens the red envelope whose code ends in half an emoji', async () => {
  const open = vi.spyOn(miniPrograms, 'open')
  await tapRedEnvelope(card({ customType: CustomType.redEnvelope, shareCode: 'R&1\ud83d' }))
  const query = 'shareCode=R%261%EF%BF%BD'
  expect(open).toHaveBeenCalledWith({ appId: 'garden', path: 'pages/red-packet/receive', query })
  expect(miniPrograms.current).toBe('garden')
})

it.each(['..', '.', ''])('opens nothing outside the store for a card with the id "%s"', async (appId) => {
  const appletInfo = { appletInfo: { appId, appStartParams: { path: '' } } }
  await tapAppletShare(card({ customType: CustomType.miniProgram, appletInfo }))
  expect(nav.stack.map(({ name }) => name)).toEqual(['/'])
  expect(feedback.shown?.text).toBe('操作失败，请重试')
})
