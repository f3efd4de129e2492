import { faceOf } from '@/modules/im/kept/stickers/faceOf'
import { PictureView } from '@/modules/im/views/PictureView'
import type { RowProps } from '../RowProps'
import styles from './ChatStickerView.module.css'

/** One of the faces that every phone has, or a sticker with its own picture. */
export function ChatStickerView({ message: { faceElem } }: RowProps) {
  if (!faceElem) return null
  const { index, data } = faceElem
  const face = faceOf(index)
  if (face) return <div className={styles.face}>{face}</div>
  return data && <PictureView className={styles.sticker} addresses={[data]} label="动画表情" />
}
