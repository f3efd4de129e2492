import type { Message } from '../records'
import type { Transaction } from './Transaction'
import type { ReadMark, StoredConversation } from './tables'

/**
 * Reading a chat only moves a position, however many messages it covers; what that means for each message is
 * worked out here. The messages are one conversation's, oldest first.
 */
export async function withReadState(
  tx: Transaction,
  { info: { conversationID, userID: peerID }, readSeq, peerReadSeq }: StoredConversation,
  messages: Message[],
  me: string,
): Promise<Message[]> {
  const readers = { mine: { userID: peerID, seq: peerReadSeq }, others: { userID: me, seq: readSeq } }
  const marks: { mine?: ReadMark; others?: ReadMark } = {}
  const told: Message[] = []
  for (const message of messages) {
    const side = message.sendID === me ? 'mine' : 'others'
    const reader = readers[side]
    if (message.isRead || message.seq === 0 || message.seq > reader.seq) {
      told.push(message)
      continue
    }
    if ((marks[side]?.seq ?? 0) < message.seq) {
      const range = IDBKeyRange.bound(
        [conversationID, reader.userID, message.seq],
        [conversationID, reader.userID, reader.seq],
      )
      marks[side] = (await tx.getAll('readMarks', range, 1))[0]
    }
    told.push({ ...message, isRead: true, hasReadTime: marks[side]?.readTime ?? 0 })
  }
  return told
}
