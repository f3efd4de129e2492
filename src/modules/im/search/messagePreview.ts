import { ContentType } from '@/platform/im_engine/codes'
import type { Message } from '@/platform/im_engine/records'

const PREVIEWS: Record<number, (message: Message) => string | undefined> = {
  [ContentType.text]: ({ textElem }) => textElem?.content,
  [ContentType.atText]: ({ atTextElem }) => atTextElem?.text,
  [ContentType.picture]: () => '[图片]',
  [ContentType.voice]: () => '[语音]',
  [ContentType.video]: () => '[视频]',
  [ContentType.file]: ({ fileElem }) => `[文件] ${fileElem?.fileName ?? ''}`,
}

/** The text for a message in the results. */
export function messagePreview(message: Message): string {
  const preview = PREVIEWS[message.contentType]
  return preview ? (preview(message) ?? '') : '[消息]'
}
