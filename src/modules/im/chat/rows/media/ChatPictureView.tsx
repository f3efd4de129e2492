import { imTexts } from '@/design/strings/imTexts'
import type { RowProps } from '../RowProps'
import { MediaBox } from './MediaBox'
import { pictureAddress } from './pictureAddress'

/** A picture: the file of this device if it was sent from here, otherwise a small version from the server. */
export function ChatPictureView({ message }: RowProps) {
  const { clientMsgID, pictureElem } = message
  if (!pictureElem) return null
  const { sourcePath, sourcePicture } = pictureElem
  return (
    <MediaBox
      addresses={[sourcePath, pictureAddress(message)]}
      width={sourcePicture.width}
      height={sourcePicture.height}
      heroTag={clientMsgID}
      label={imTexts.picture}
    />
  )
}
