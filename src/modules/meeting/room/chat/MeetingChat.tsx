import { tryAgainText } from '@/core/failures/tryAgainText'
import { toast } from '@/design/overlay/feedback'
import type { MeetingChatMessage, SignalHandlers } from '@/live/signalling/signals'
import { TextEditing } from '@/modules/im/composer/TextEditing'
import { nav } from '@/platform/navigation'
import { serverTime } from '@/platform/time/serverTime'
import type { MeetingRoomController } from '../MeetingRoomController'
import type { RoomPart } from '../RoomPart'
import type { ChatMessage } from '../RoomState'
import { MeetingChatSheet } from './MeetingChatSheet'

/** The chat of the people in the room. */
export class MeetingChat implements RoomPart {
  readonly handlers: SignalHandlers = {
    // The server sends this whenever the phone enters the room. Messages may have been missed before.
    roomUsers: () => void this.room.ask((signalling) => signalling.getChatHistory()),
    chatMessage: (message) => {
      const { state } = this.room
      if (state.chatMessages.some((known) => isSame(known, message))) return
      state.chatMessages.push(arrived(message))
      state.unreadChatCount++
    },
    // The history contains the newest messages without a gap. So a message that it lacks is older than all of it.
    chatHistory: ({ chatMessages: told }) => {
      const { state } = this.room
      const older = [...state.chatMessages]
      const newest: ChatMessage[] = []
      for (const message of [...told].reverse()) {
        const at = older.findLastIndex((known) =>
          isSame(known, { ...message, timestamp: message.timestamp ?? known.timestamp }),
        )
        newest.unshift(at < 0 ? arrived(message) : older.splice(at, 1)[0]!)
      }
      state.chatMessages = [...older, ...newest]
    },
  }

  /** The text that the user is writing. It stays when the sheet closes. */
  readonly field = new TextEditing()
  private isSending = false

  constructor(private readonly room: MeetingRoomController) {}

  async open() {
    await nav.show((close) => <MeetingChatSheet room={this.room} onClose={() => close()} />, {
      kind: 'sheet',
    })
    this.room.state.unreadChatCount = 0
  }

  /** Sends the text. It stays in the field until the server has passed it on. */
  async send() {
    const { field, room } = this
    const text = field.text.trim()
    if (!text || this.isSending) return
    this.isSending = true
    try {
      const isSaid = await room.ask((signalling) => signalling.sendChatMessage(text))
      // The user may have typed more while the message was being sent.
      if (isSaid) field.set(field.text.replace(text, '').trimStart())
      else if (!room.signal.aborted) toast(tryAgainText)
    } finally {
      this.isSending = false
    }
  }
}

const arrived = (message: MeetingChatMessage): ChatMessage => ({
  ...message,
  timestamp: message.timestamp ?? serverTime.now,
})

/** Whether two records are the same message. Some servers send messages without an id. */
function isSame(one: MeetingChatMessage, other: MeetingChatMessage): boolean {
  if (one.messageId || other.messageId) return one.messageId === other.messageId
  const { senderId, timestamp, content } = one
  return other.senderId === senderId && other.timestamp === timestamp && other.content === content
}
