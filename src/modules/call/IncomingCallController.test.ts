import { FakeVideo } from '@tests/FakeVideo'
import { openPage } from '@tests/openPage'
import { signInPhone } from '@tests/signInPhone'
import { expect, it, vi } from 'vitest'
import type { Call } from '@/live/calls/Call'
import { Calls } from '@/live/calls/Calls'
import { nav } from '@/platform/navigation'
import { find } from '@/platform/registry'
import { IncomingCallController } from './IncomingCallController'

const args = {
  callerUserId: '1002',
  callerName: '小红',
  callerAvatar: '',
  callType: 'audio',
  roomId: 'r1',
} as const

it('refuses a call that the user takes, when they go back before its page has come', async () => {
  vi.stubGlobal('Audio', FakeVideo)
  await signInPhone('1001')
  const hangUp = vi.fn()
  find(Calls).latest = { hangUp, state: null, signal: AbortSignal.abort() } as unknown as Call
  vi.spyOn(nav, 'preload').mockReturnValue(new Promise(() => {}))
  const page = await openPage(IncomingCallController, '/incoming-call', args)
  void page.answer()
  expect([page.isAnswering, hangUp.mock.calls.length]).toEqual([true, 0])
  nav.top!.close()
  expect(hangUp).toHaveBeenCalledOnce()
})
