import { ContentType } from '@/platform/im_engine/codes'
import type { Message } from '@/platform/im_engine/records'
import { previewFile } from './previewFile'
import { previewMediaFile } from './previewMediaFile'

/** Opens the picture, video or file of a message after a tap. */
export async function openMedia(message: Message, allList: Message[] = []): Promise<void> {
  const { contentType } = message
  if (contentType === ContentType.picture || contentType === ContentType.video)
    await previewMediaFile(message, allList)
  else if (contentType === ContentType.file) await previewFile(message)
}
