/*
 * Asks first, then saves the video from its local file if there is one, or else from its address,
 * which is made absolute here.
 */
import { resourceUrls } from '@/core/messaging/resourceUrls'
import type { MediaSource } from '@/design/media/viewer/MediaSource'
import { localFiles } from '@/platform/files'
import { openDownloadSheet } from './openDownloadSheet'
import { saveToGallery } from './saveToGallery'

/** Offers to save a video after a long press. */
export async function saveVideo({ file, url = '' }: Pick<MediaSource, 'file' | 'url'>) {
  if (!(await openDownloadSheet())) return
  const source = (await localFiles.at(file)) ?? resourceUrls.buildAbsoluteUrl(url)
  await saveToGallery(source, '视频保存中...')
}
