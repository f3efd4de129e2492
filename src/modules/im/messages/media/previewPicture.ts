import { openViewer } from '@/design/media/viewer/openViewer'
import { previewLook } from '@/design/media/viewer/viewerLook'
import { localFiles } from '@/platform/files'
import { openDownloadSheet } from './openDownloadSheet'
import { saveToGallery } from './saveToGallery'

/** Shows a single picture by its address. A long press offers to save it. */
export const previewPicture = (url: string): Promise<void> =>
  openViewer({
    sources: [{ url, thumbnail: url }],
    look: previewLook,
    async onLongPress() {
      if (await openDownloadSheet()) await saveToGallery((await localFiles.at(url)) ?? url)
    },
  })
