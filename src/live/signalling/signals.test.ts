import { expect, it } from 'vitest'
import * as z from 'zod/mini'
import { signals } from './signals'

it('knows who leads a room however the server writes it, and takes everybody else for a guest', () => {
  const users = ['HOST', 'Admin', 'speaker', null].map((role, at) => ({ userId: String(at), role }))
  const { users: read } = z.parse(signals.roomUsers, { users })
  expect(read.map(({ role }) => role)).toEqual(['host', 'admin', 'guest', null])
  expect(z.parse(signals.roleChanged, { targetUserId: '1', role: 'ADMIN' }).role).toBe('admin')
})
