import { ContentType } from '@/platform/im_engine/codes'
import type { Message } from '@/platform/im_engine/records'
import { previewFile } from './previewFile'
import { previewMediaFile } from './previewMediaFile'

/** What a tap on a message with a picture, video or file opens. */
export async function parseClickEvent(message: Message, allList: Message[] = []): Promise<void> {
  const { contentType } = message
  if (contentType === ContentType.picture || contentType === ContentType.video)
    await previewMediaFile(message, allList)
  else if (contentType === ContentType.file) await previewFile(message)
}
