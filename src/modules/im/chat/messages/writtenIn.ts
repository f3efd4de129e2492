import { ContentType } from '@/platform/im_engine/codes'
import type { Message } from '@/platform/im_engine/records'

/** What somebody has written in a message, with its mentions and its quote, so that they can write it again. */
export type Written =
  | { contentType: typeof ContentType.text; content: NonNullable<Message['textElem']> }
  | { contentType: typeof ContentType.atText; content: NonNullable<Message['atTextElem']> }
  | { contentType: typeof ContentType.quote; content: Message }

/** Pictures and files have nothing that was written. */
export function writtenIn(message: Message): Written | undefined {
  const { textElem, atTextElem, quoteElem } = message
  if (textElem) return { contentType: ContentType.text, content: textElem }
  if (atTextElem) return { contentType: ContentType.atText, content: atTextElem }
  if (quoteElem) return { contentType: ContentType.quote, content: message }
}
