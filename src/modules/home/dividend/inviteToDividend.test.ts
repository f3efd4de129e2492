import '@tests/application'
import { server } from '@tests/server'
import { when } from '@tests/when'
import { expect, it, vi } from 'vitest'
import { applets } from '@/core/applets/applets'
import { nav } from '@/platform/navigation'
import { formatTime } from '@/platform/time/formatTime'
import { inviteToDividend } from './inviteToDividend'

const MINUTE = 60_000
const at = (minutes: number) => formatTime(Date.now() + minutes * MINUTE, 'yyyy-MM-dd HH:mm:ss')

it.each([
  ['in its time', [{ startTime: at(-1), endTime: at(1) }], 1],
  ['in two times at once', [-1, -2].map((start) => ({ startTime: at(start), endTime: at(1) })), 2],
  [
    'not before or after',
    [
      [1, 2],
      [-2, -1],
    ].map(([from, to]) => ({ startTime: at(from!), endTime: at(to!) })),
    0,
  ],
  [
    'not in half a time or one that is none',
    [{ startTime: at(-1) }, { startTime: '?', endTime: at(1) }, 7],
    0,
  ],
  ['not without a list', {}, 0],
])('invites %s', async (_, windows, count) => {
  vi.spyOn(console, 'warn').mockReturnValue()
  server.world.parameters.ACTIVITY_INVITATION_DIVIDEND_RECEIVE_CONFIG = windows
  await inviteToDividend(async () => {})
  expect(nav.stack.length - 1).toBe(count)
})

it('leads to the pool only whoever follows the invitation', async () => {
  const open = vi.spyOn(applets, 'reopen').mockResolvedValue()
  server.world.parameters.ACTIVITY_INVITATION_DIVIDEND_RECEIVE_CONFIG = [
    { startTime: at(-1), endTime: at(1) },
  ]
  for (const answer of [false, undefined, true]) {
    await inviteToDividend(async () => {})
    await when(() => nav.top!.kind === 'dialog')
    nav.back(answer)
  }
  await vi.waitFor(() => expect(open).toHaveBeenCalledWith('dividend-pool'))
  expect(open).toHaveBeenCalledTimes(1)
})
