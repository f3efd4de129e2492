import { Box } from '@/platform/box_store/Box'
import type { Message } from '@/platform/im_engine/records'

/** What the user wrote in a message that he took back: a text or mention element, or the whole quoting message. */
export interface RevokedMessage {
  contentType: number
  content: Message['textElem'] | Message['atTextElem'] | Message
}

/** By the message's `clientMsgID`, for writing it anew. */
export const revokedMessages = new Box<RevokedMessage>('revoked_messages')

/** What a voice message says, by its `clientMsgID`; or how far the work on it has come. */
export const voiceTranscriptions = new Box<string>('voice_transcriptions')
