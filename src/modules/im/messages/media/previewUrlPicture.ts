import type { MediaSource } from '@/design/media/viewer/MediaSource'
import { localFiles } from '@/platform/files'
import { ChatPicturePreview } from './ChatPicturePreview'
import { openDownloadSheet } from './openDownloadSheet'
import { saveToGallery } from './saveToGallery'

/** Shows pictures by their addresses. A long press offers to save the visible one. */
export function previewUrlPicture(pictures: MediaSource[], currentIndex = 0): Promise<void> {
  return ChatPicturePreview.open({
    pictures,
    index: currentIndex,
    async onLongPress(url) {
      if (await openDownloadSheet()) await saveToGallery((await localFiles.at(url)) ?? url)
    },
  })
}
