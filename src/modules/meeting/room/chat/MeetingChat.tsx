import type { MeetingChatMessage, SignalHandlers } from '@/im_live/signalling/signals'
import { nav } from '@/platform/navigation'
import type { MeetingRoomController } from '../MeetingRoomController'
import type { RoomPart } from '../RoomPart'
import { MeetingChatSheet } from './MeetingChatSheet'

/** What the people in the room write to each other. */
export class MeetingChat implements RoomPart {
  readonly handlers: SignalHandlers = {
    // Each way into the room may have left something out.
    roomUsers: () => this.room.ask((signalling) => signalling.getChatHistory()),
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

  constructor(private readonly room: MeetingRoomController) {}

  async open() {
    await nav.show((close) => <MeetingChatSheet room={this.room} onClose={() => close()} />, {
      kind: 'sheet',
    })
    this.room.state.unreadChatCount = 0
  }

  /** It is shown when it comes back. Answers false where it can't be sent. */
  sendChatMessage(content: string): boolean {
    return this.room.ask((signalling) => signalling.sendChatMessage(content))
  }
}

/** Some servers give messages no id. */
function isSame(one: MeetingChatMessage, other: MeetingChatMessage): boolean {
  if (one.messageId || other.messageId) return one.messageId === other.messageId
  const { senderId, timestamp, content } = one
  return other.senderId === senderId && other.timestamp === timestamp && other.content === content
}
