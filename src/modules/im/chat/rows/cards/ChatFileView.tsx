import { fileIcon } from '@/im_common/media/fileIcon'
import { StrRes } from '@/x_app_design/strings/StrRes'
import type { RowProps } from '../RowProps'
import styles from './ChatFileView.module.css'
import { fileSizeText } from './fileSizeText'

export function ChatFileView({ message: { fileElem } }: RowProps) {
  if (!fileElem) return null
  const { fileName, fileSize } = fileElem
  return (
    <div className={styles.file}>
      <div>
        <p className={styles.name}>{fileName || StrRes.file}</p>
        <p className={styles.size}>{fileSizeText(fileSize)}</p>
      </div>
      <img src={fileIcon(fileName)} alt="" />
    </div>
  )
}
