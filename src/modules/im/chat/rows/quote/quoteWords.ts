import { noticeText } from '@/modules/im/messages/noticeText'
import { ContentType } from '@/platform/im_engine/codes'
import type { Message } from '@/platform/im_engine/records'

/** The text of a quoted message; "" for pictures and the like. */
export function quoteWords(message: Message): string {
  const { contentType, textElem, atTextElem, quoteElem, fileElem } = message
  if (contentType === ContentType.announcement) return noticeText(message, '') ?? ''
  return textElem?.content ?? atTextElem?.text ?? quoteElem?.text ?? fileElem?.fileName ?? ''
}
