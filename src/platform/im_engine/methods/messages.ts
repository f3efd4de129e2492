/*
 * Reads, adds and removes single messages of a conversation. Sending and deleting are left to the
 * session's sends. Reads first wait for areStored, so that messages just being sent are counted
 * in, and then work in one transaction. History passes through three steps: the stored messages
 * are found, their file paths recalled and their read state worked out, and at last each is turned
 * into what the application shows.
 */
import { serverTime } from '../../time/serverTime'
import { ErrorCode, groupConversationID, MessageStatus, SessionType, singleConversationID } from '../codes'
import type { ImEngine } from '../ImEngine'
import { ImError } from '../ImError'
import { withPaths } from '../media/pathsOfMessage'
import { type Message, plainMessageSchema } from '../records'
import type { Session } from '../Session'
import { before, placeOf, within } from '../store/ranges'
import { withReadState } from '../store/readState'

export function messageMethods(current: () => Session) {
  return {
    sendMessage: async (a) => current().sends.send(a),

    async getHistory({ conversationID, startMsg, count }) {
      const session = current()
      // Must come before the read: otherwise a message sent a moment ago could be missing from the
      // page.
      await session.sends.areStored(conversationID)
      const { messages, isEnd } = await session.store.read(
        ['conversations', 'messages', 'readMarks', 'files'],
        async (tx) => {
          // The message may have moved since the caller has got it: being sent changes its place.
          const start = startMsg && ((await tx.messageByID(startMsg.clientMsgID))?.message ?? startMsg)
          // Without a start message the range covers the whole conversation, which gives its
          // newest page.
          const range = start ? before(placeOf(conversationID, start)) : within(conversationID)
          // A count of 0 or less still asks for one message.
          const [{ found, isEnd }, row] = await Promise.all([
            tx.lastMessages(range, Math.max(1, count)),
            tx.get('conversations', conversationID),
          ])
          const messages = found.map(({ message }) => message)
          // Recalling needs the open transaction, which is why "files" is among the tables named
          // above.
          await session.paths.recall(tx, conversationID, messages)
          // Without a row for the conversation there is nothing to take the read state from, and
          // the messages go out as stored.
          return { messages: row ? await withReadState(tx, row, messages, session.userID) : messages, isEnd }
        },
      )
      return { messageList: messages.map((message) => session.paths.asShown(message)), isEnd }
    },

    async hasMessage({ conversationID, clientMsgID }) {
      const session = current()
      await session.sends.areStored(conversationID)
      return session.store.read(['messages'], async (tx) => !!(await tx.messageByID(clientMsgID)))
    },

    async deleteMessage(clientMsgID) {
      await current().sends.delete(clientMsgID)
    },

    /** It counts as sent and read. */
    async addLocalMessage({ message: given, senderID = current().userID, userID = '', groupID = '' }) {
      // An id is required besides a valid shape, because the message is looked up by it below.
      const read = plainMessageSchema.safeParse(given)
      if (!read.success || !read.data.clientMsgID) throw new ImError(ErrorCode.badArguments)
      const session = current()
      // A groupID decides: if it is given, senderID and userID have no say in which conversation
      // it is.
      const conversationID = groupID ? groupConversationID(groupID) : singleConversationID(senderID, userID)
      return session.change(async (update) => {
        // Makes sure of the conversation and gives its latest time. The new message is placed
        // after that even if the clock lags: with a latest time of 5000 and a clock at 4000 it
        // gets 5001.
        const { info } = await update.conversation(conversationID)
        const message: Message = {
          ...withPaths(read.data, {}),
          sendID: senderID,
          recvID: userID,
          groupID,
          sessionType: groupID ? SessionType.group : SessionType.single,
          status: MessageStatus.sent,
          isRead: true,
          seq: 0,
          sendTime: Math.max(serverTime.now, info.latestMsgSendTime + 1),
        }
        // A known id replaces the stored message instead of adding a second one.
        const known = await update.tx.messageByID(message.clientMsgID)
        if (known) await update.replace(known, message)
        else await update.place(conversationID, message)
        return message
      })
    },
  } satisfies Partial<ImEngine>
}
