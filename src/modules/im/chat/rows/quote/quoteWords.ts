import { parseNtf } from '@/modules/im/messages/parseNtf'
import { ContentType } from '@/platform/im_engine/codes'
import type { Message } from '@/platform/im_engine/records'

/** The words of a message that is quoted; pictures and the like have none. */
export function quoteWords(message: Message): string {
  const { contentType, textElem, atTextElem, quoteElem, fileElem } = message
  if (contentType === ContentType.announcement) return parseNtf(message, '') ?? ''
  return textElem?.content ?? atTextElem?.text ?? quoteElem?.text ?? fileElem?.fileName ?? ''
}
