import { imTexts } from '@/design/strings/imTexts'
import { fileIcon } from '@/modules/im/messages/media/fileIcon'
import { chatFileSize } from '@/modules/im/messages/media/fileSizes'
import type { RowProps } from '../RowProps'
import styles from './ChatFileView.module.css'

export function ChatFileView({ message: { fileElem } }: RowProps) {
  if (!fileElem) return null
  const { fileName, fileSize } = fileElem
  return (
    <div className={styles.file}>
      <div>
        <p className={styles.name}>{fileName || imTexts.file}</p>
        <p className={styles.size}>{chatFileSize(fileSize)}</p>
      </div>
      <img src={fileIcon(fileName)} alt="" />
    </div>
  )
}
