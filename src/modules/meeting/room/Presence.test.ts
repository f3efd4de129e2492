import { expect, it } from 'vitest'
import * as z from 'zod/mini'
import { signals } from '@/live/signalling/signals'
import { Presence } from './Presence'
import { RoomState } from './RoomState'

it('takes each list for what holds now: who has no role any more is a guest, and who led still leads', () => {
  const state = new RoomState({ roomId: '7001', roomTitle: '周会', userId: '1001', userName: '小明' })
  const { handlers } = new Presence(state)
  const list = (role?: string) => {
    const users = [
      { userId: '1001', role: 'participant' },
      { userId: '1002', role },
    ]
    handlers.roomUsers!(z.parse(signals.roomUsers, { users }))
    return state.find('1002')!.isAdmin
  }
  expect([list('ADMIN'), list(), state.isHost]).toEqual([true, false, true])
})

it('plays whoever shares a screen, though nothing else has said that they send', () => {
  const state = new RoomState({ roomId: '7001', roomTitle: '周会', userId: '1001', userName: '小明' })
  const { handlers } = new Presence(state)
  handlers.userJoined!(z.parse(signals.userJoined, { userId: '1002' }))
  const hong = state.find('1002')!
  expect(hong.isPublishing).toBe(false)
  handlers.screenShareStarted!({ screenSharerId: '1002' })
  expect([hong.isPublishing, state.picture]).toEqual([true, { user: hong, kind: 'screen' }])
})
