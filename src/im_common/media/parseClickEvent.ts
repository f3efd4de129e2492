import type { Message } from '@/platform/im_engine/records'
import { previewFile } from './previewFile'
import { previewMediaFile } from './previewMediaFile'

/** What a tap on a message with a picture, video or file opens. */
export async function parseClickEvent(message: Message, allList: Message[] = []): Promise<void> {
  const { contentType } = message
  if (contentType === 102 || contentType === 104) await previewMediaFile(message, allList)
  else if (contentType === 105) await previewFile(message)
}
