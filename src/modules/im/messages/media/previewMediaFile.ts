/*
 * Turns the tapped message, or the pictures in a longer list, into viewer sources and opens the
 * chat viewer. Addresses stay as the message holds them, because openChatViewer makes them
 * absolute on the way to the viewer.
 */
import { resourceUrls } from '@/core/messaging/resourceUrls'
import type { MediaSource } from '@/design/media/viewer/MediaSource'
import { ContentType } from '@/platform/im_engine/codes'
import type { Message } from '@/platform/im_engine/records'
import { openChatViewer } from './openChatViewer'
import { saveVideo } from './saveVideo'

/** Opens the picture or video of a message. With a list of messages, the user can go on to the other pictures in it. */
export function previewMediaFile(message: Message, allList: Message[]): Promise<void> {
  // An empty list or a list of one shows just the message itself, which may be a video. A longer
  // list keeps only pictures, in their order.
  const messages =
    allList.length < 2 ? [message] : allList.filter(({ contentType }) => contentType === ContentType.picture)
  const sources = messages.map(sourceOf)
  const at = messages.findIndex(({ clientMsgID }) => clientMsgID === message.clientMsgID)
  return openChatViewer({
    sources,
    initialIndex: Math.max(0, at),
    onLongPress(index) {
      // The index counts in `sources`, which has the same order as `messages`. This source still
      // has its address from the message, so saveVideo makes that absolute itself.
      const source = sources[index]
      if (source?.isVideo) void saveVideo(source)
    },
  })
}

function sourceOf({ contentType, clientMsgID, videoElem, pictureElem }: Message): MediaSource {
  const small = resourceUrls.adjustThumbnailAbsoluteString
  return contentType === ContentType.video
    ? {
        url: videoElem?.videoUrl,
        thumbnail: small(videoElem?.snapshotUrl),
        file: videoElem?.videoPath,
        isVideo: true,
        heroTag: clientMsgID,
      }
    : {
        url: pictureElem?.sourcePicture.url,
        thumbnail: small(pictureElem?.snapshotPicture.url),
        file: pictureElem?.sourcePath,
        heroTag: clientMsgID,
      }
}
