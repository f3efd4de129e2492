/*
 * Turns a picked file into an engine message that is yet to be sent: a picture needs just its
 * path, while a video is first asked for its length and a still frame, and throws if either is
 * lacking.
 */
import { getMediaType } from '@/modules/im/messages/media/mediaTypes'
import { videoInfo, videoThumbnail } from '@/platform/compress'
import { localFiles } from '@/platform/files'
import { imEngine } from '@/platform/im_engine'
import type { Message } from '@/platform/im_engine/records'
import { isVideo } from './mayBeSent'

/** Creates the message for a picture or a video. */
export async function createMedia(file: File): Promise<Message> {
  const path = localFiles.pathOf(file)
  if (!isVideo(file)) return imEngine.createPictureMessage(path)
  const [info, snapshot] = await Promise.all([videoInfo(file), videoThumbnail(file)])
  if (!info || !snapshot) throw new Error('A video can’t be read')
  // The length is cut to whole seconds: 12,900 ms become 12.
  return imEngine.createVideoMessage({
    videoPath: path,
    videoType: getMediaType(file.name) ?? file.type,
    duration: Math.floor(info.durationMs / 1000),
    snapshotPath: localFiles.pathOf(snapshot),
  })
}
