import type { Message } from '../records'

type Place = [conversationID: string, sendTime: number, seq: number, clientMsgID: string]

/** What says where a message stands in its conversation. */
export type Placed = Pick<Message, 'sendTime' | 'seq' | 'clientMsgID'>

export const placeOf = (conversationID: string, { sendTime, seq, clientMsgID }: Placed): Place => [
  conversationID,
  sendTime,
  seq,
  clientMsgID,
]

/** An array sorts after every text and number. */
const LAST: IDBValidKey = []

/** All keys that begin with these parts. */
export const within = (...parts: IDBValidKey[]) => IDBKeyRange.bound(parts, [...parts, LAST])

/** The messages of a conversation before a place in it. */
export const before = (place: Place) => IDBKeyRange.bound([place[0]], place, false, true)

/** Chats run by time, then number, then id. */
export function isLater(message: Placed, other: Placed): boolean {
  if (message.sendTime !== other.sendTime) return message.sendTime > other.sendTime
  if (message.seq !== other.seq) return message.seq > other.seq
  return message.clientMsgID > other.clientMsgID
}
