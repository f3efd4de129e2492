import { tryAgainText } from '@/core/failures/tryAgainText'
import { toast } from '@/design/overlay/feedback'
import type { MeetingChatMessage, SignalHandlers } from '@/live/signalling/signals'
import { TextEditing } from '@/modules/im/composer/TextEditing'
import { nav } from '@/platform/navigation'
import type { MeetingRoomController } from '../MeetingRoomController'
import type { RoomPart } from '../RoomPart'
import { MeetingChatSheet } from './MeetingChatSheet'

/** What the people in the room write to each other. */
export class MeetingChat implements RoomPart {
  readonly handlers: SignalHandlers = {
    // Each way into the room may have left something out.
    roomUsers: () => void this.room.ask((signalling) => signalling.getChatHistory()),
    chatMessage: (message) => {
      const { state } = this.room
      if (state.chatMessages.some((known) => isSame(known, message))) return
      state.chatMessages.push(message)
      state.unreadChatCount++
    },
    // It ends with the newest message, so that what it lacks is older than all of it.
    chatHistory: ({ chatMessages: newest }) => {
      const { state } = this.room
      const older = state.chatMessages.filter((known) => !newest.some((message) => isSame(known, message)))
      state.chatMessages = [...older, ...newest]
    },
  }

  /** What the user writes. It is still there when he has closed the sheet meanwhile. */
  readonly field = new TextEditing()
  private isSending = false

  constructor(private readonly room: MeetingRoomController) {}

  async open() {
    await nav.show((close) => <MeetingChatSheet room={this.room} onClose={() => close()} />, {
      kind: 'sheet',
    })
    this.room.state.unreadChatCount = 0
  }

  /** The text stays in the field until the server has told it to all. */
  async send() {
    const { field, room } = this
    const text = field.text.trim()
    if (!text || this.isSending) return
    this.isSending = true
    try {
      const isSaid = await room.ask((signalling) => signalling.sendChatMessage(text))
      // He may have written on.
      if (isSaid) field.set(field.text.replace(text, '').trimStart())
      else if (!room.signal.aborted) toast(tryAgainText)
    } finally {
      this.isSending = false
    }
  }
}

/** Some servers give messages no id. */
function isSame(one: MeetingChatMessage, other: MeetingChatMessage): boolean {
  if (one.messageId || other.messageId) return one.messageId === other.messageId
  const { senderId, timestamp, content } = one
  return other.senderId === senderId && other.timestamp === timestamp && other.content === content
}
