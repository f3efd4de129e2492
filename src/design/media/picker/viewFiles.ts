import { localFiles } from '@/platform/files'
import { openViewer } from '../viewer/openViewer'

/** Shows photos and videos of this device, beginning with one of them. */
export const viewFiles = (files: File[], initialIndex = 0) =>
  openViewer({
    sources: files.map((file) => {
      const path = localFiles.pathOf(file)
      return { file: path, heroTag: path, isVideo: file.type.startsWith('video/') }
    }),
    initialIndex,
  })
