import { resourceUrls } from '@/core/messaging/resourceUrls'
import { StrRes } from '@/design/strings/StrRes'
import type { RowProps } from '../RowProps'
import { MediaBox } from './MediaBox'

/** A picture: from this device where it was sent from here, else a small one from the server. */
export function ChatPictureView({ message: { clientMsgID, pictureElem } }: RowProps) {
  if (!pictureElem) return null
  const { sourcePath, sourcePicture, bigPicture, snapshotPicture } = pictureElem
  const small = resourceUrls.adjustThumbnailAbsoluteString(snapshotPicture.url)
  return (
    <MediaBox
      addresses={[sourcePath, small || resourceUrls.buildAbsoluteUrl(bigPicture.url)]}
      width={sourcePicture.width}
      height={sourcePicture.height}
      heroTag={clientMsgID}
      label={StrRes.picture}
    />
  )
}
