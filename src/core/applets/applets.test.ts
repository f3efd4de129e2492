import { signInPhone } from '@tests/signInPhone'
import { expect, it, vi } from 'vitest'
import { miniPrograms } from '@/platform/companion_apps/miniPrograms'
import { imEngine } from '@/platform/im_engine'
import { nav } from '@/platform/navigation'
import { applets } from './applets'
import '@tests/application'

it('sends a gift that can be taken, also without a picture', async () => {
  await signInPhone('1001')
  const offer = vi.spyOn(miniPrograms, 'offer')
  vi.spyOn(miniPrograms, 'open').mockImplementation(() => {})
  await applets.open('shop')
  const [, give] = offer.mock.calls.find(([name]) => name === 'transferToFriend')!
  vi.spyOn(nav, 'to').mockResolvedValue({ checkedList: [{ userID: '1002' }] } as never)
  const create = vi.spyOn(imEngine, 'createCustomMessage')
  expect(await give({ imageUrl: null, id: 42 })).toEqual({ success: true })
  expect(JSON.parse(create.mock.lastCall![0].data)).toMatchObject({ customType: 206, id: '42' })
})
