import { resourceUrls } from '@/core/messaging/resourceUrls'
import { imTexts } from '@/design/strings/imTexts'
import type { RowProps } from '../RowProps'
import { MediaBox } from './MediaBox'

/** A picture: the file of this device if it was sent from here, otherwise a small version from the server. */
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
      label={imTexts.picture}
    />
  )
}
