import { expect, it } from 'vitest'
import { callRoomId } from './callRoomId'

it.each([
  ['1001', '1002', '3EC8HRUY'],
  ['1002', '1001', '3EC8HRUY'],
  ['u42', 'u7', '5CFAHHL4'],
])('brings %s and %s together in the room %s', (one, other, room) =>
  expect(callRoomId(one, other)).toBe(room),
)
