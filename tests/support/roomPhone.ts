import { randomUUID } from 'node:crypto'
import { expect, vi } from 'vitest'
import { SignalLink } from '@/live/signalling/SignalLink'
import { server } from './server'

type Heard = Record<string, unknown>

/**
 * A phone without the application, which has asked to join the room of a meeting or call. It sends any message that a
 * test wants. With the `stayId` of a former link, the same phone comes back after a silence.
 */
export async function roomPhone(userId: string, roomId: string, stayId: string = randomUUID()) {
  const messages: Heard[] = []
  const { token } = server.world.sessions.start(userId)
  const link = await SignalLink.open(token, {
    hear: (text) => messages.push(JSON.parse(text)),
    onEnd: () => messages.push({ action: 'cut' }),
  })
  link.subscribe('room', `/topic/room/${roomId}`)
  const ask = (path: string, body: object = {}) =>
    link.send(`/app/${path}`, { roomId, userId, ...body }, { 'stay-id': stayId })
  ask('room/join', { nickname: userId })
  await vi.waitFor(() => expect(messages).not.toEqual([]))
  const heard = (message: object) =>
    vi.waitFor(() => expect(messages).toContainEqual(expect.objectContaining(message)))
  return {
    messages,
    ask,
    heard,
    close: () => link.close(),
    comeBack: () => roomPhone(userId, roomId, stayId),
  }
}
