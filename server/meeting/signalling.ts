import * as z from 'zod/mini'
import { FrameReader, writeFrame } from '@/live/signalling/frames'
import { liveLink } from '../api/liveLink'
import type { Seat } from '../world/meetings/Room'
import { commandAt } from './commands'

const QUEUE = '/user/queue/meeting'

/**
 * The sender's fields in every request. Chat messages have another name for them, and the request for the chat's
 * history has none.
 */
const Sender = z.object({
  roomId: z.string().check(z.minLength(1)),
  userId: z.optional(z.string()),
  senderId: z.optional(z.string()),
})
const Joining = z.object({ nickname: z.optional(z.string()), faceUrl: z.nullish(z.string()) })

/** The meetings' link, in STOMP 1.2. Its first frame brings the login, and nobody speaks for another. */
export const signalling = liveLink(
  '/api/ws/meeting',
  (text) => new FrameReader().read(text)[0]?.headers.Authorization ?? '',
  ({ user, world, signal, send }) => {
    const { rooms } = world
    /** The ids that the phone has given its subscriptions, by their destinations. */
    const subscriptions = new Map<string, string>()
    const deliver = (destination: string, message: object) => {
      const subscription = subscriptions.get(destination)
      if (!subscription) return
      const headers = { subscription, destination, 'message-id': world.newId() }
      send(writeFrame('MESSAGE', headers, JSON.stringify(message)))
    }
    const seats = new Map<string, Seat>()
    const seatIn = (roomId: string): Seat => ({
      tell: (message) => deliver(QUEUE, message),
      tellAsAll: (message) => deliver(`/topic/room/${roomId}`, message),
    })

    const ask = (destination: string, text: string, stayId: string) => {
      const body: unknown = JSON.parse(text)
      const { roomId, userId, senderId } = z.parse(Sender, body)
      if ((userId ?? senderId ?? user.id) !== user.id) throw new Error('Somebody speaks for another')
      if (destination === '/app/room/join') {
        const seat = seatIn(roomId)
        seats.set(roomId, seat)
        const { nickname = user.nickName, faceUrl } = z.parse(Joining, body)
        return rooms
          .open(roomId)
          .join({ userId: user.id, nickname, faceUrl: faceUrl ?? user.avatarUrl, seat, stayId })
      }
      const room = rooms.find(roomId)
      if (room?.seats(user.id, seats.get(roomId))) commandAt(destination)?.(room, user.id, body)
    }

    signal.addEventListener('abort', () => {
      for (const [roomId, seat] of seats) rooms.find(roomId)?.lose(user.id, seat)
    })

    const reader = new FrameReader()
    return (text) => {
      for (const { command, headers, body } of reader.read(text)) {
        const { id = '', destination = '', 'stay-id': stayId = world.newId() } = headers
        if (command === 'CONNECT') send(writeFrame('CONNECTED', { version: '1.2', 'heart-beat': '0,0' }))
        if (command === 'SUBSCRIBE') subscriptions.set(destination, id)
        if (command === 'UNSUBSCRIBE')
          for (const [known, name] of subscriptions) if (name === id) subscriptions.delete(known)
        if (command === 'SEND') ask(destination, body, stayId)
      }
    }
  },
)
