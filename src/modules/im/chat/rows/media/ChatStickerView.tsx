import type { RowProps } from '../RowProps'
import styles from './ChatStickerView.module.css'
import { PictureView } from './PictureView'

const FIRST_FACE = 0x1f600
const LAST_CHARACTER = 0x10ffff

/** One of the faces that every phone has, or a sticker with a picture of its own. */
export function ChatStickerView({ message: { faceElem } }: RowProps) {
  if (!faceElem) return null
  const { index, data } = faceElem
  if (Number.isInteger(index) && index >= 0 && FIRST_FACE + index <= LAST_CHARACTER)
    return <div className={styles.face}>{String.fromCodePoint(FIRST_FACE + index)}</div>
  return data && <PictureView className={styles.sticker} addresses={[data]} label="动画表情" />
}
