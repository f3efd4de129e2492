import { Box } from '@/platform/box_store/Box'
import type { ContentType } from '@/platform/im_engine/codes'
import type { Message } from '@/platform/im_engine/records'

/** The text of a message that the user has taken back. */
export type RevokedMessage =
  | { contentType: typeof ContentType.text; content: NonNullable<Message['textElem']> }
  | { contentType: typeof ContentType.atText; content: NonNullable<Message['atTextElem']> }
  | { contentType: typeof ContentType.quote; content: Message }

/** By the message's `clientMsgID`, so that its author can write it again. */
export const revokedMessages = new Box<RevokedMessage>('revoked_messages')
