import { resourceUrls } from '@/core/messaging/resourceUrls'
import type { Message } from '@/platform/im_engine/records'

/** Where chats find the picture of a message, or the cover of a video, on the server; "" for what has none there. */
export const pictureAddress = ({ pictureElem, videoElem }: Message): string =>
  resourceUrls.adjustThumbnailAbsoluteString(pictureElem?.snapshotPicture.url ?? videoElem?.snapshotUrl) ||
  resourceUrls.buildAbsoluteUrl(pictureElem?.bigPicture.url ?? '')
