import { Box } from '@/platform/box_store/Box'
import type { ContentType } from '@/platform/im_engine/codes'
import type { Message } from '@/platform/im_engine/records'

/** What the user wrote in a message that he took back. */
export type RevokedMessage =
  | { contentType: typeof ContentType.text; content: NonNullable<Message['textElem']> }
  | { contentType: typeof ContentType.atText; content: NonNullable<Message['atTextElem']> }
  | { contentType: typeof ContentType.quote; content: Message }

/** By the message's `clientMsgID`, for writing it anew. */
export const revokedMessages = new Box<RevokedMessage>('revoked_messages')
