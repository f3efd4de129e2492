import { observer } from 'mobx-react-lite'
import { ActivityIndicator } from '@/design/spinner/ActivityIndicator'
import type { PictureUpload } from '../storage/PictureUpload'
import styles from './PictureUploadView.module.css'

interface Props {
  of: PictureUpload
  className?: string
}

/**
 * A chosen picture that fills the box around it. A ring turns while the picture is on its way; if it fails there is a
 * button to try again.
 */
export const PictureUploadView = observer(function PictureUploadView({ of: upload, className }: Props) {
  return (
    <span className={className ? `${styles.picture} ${className}` : styles.picture} data-state={upload.state}>
      <img src={upload.preview} alt="" />
      {upload.state === 'sending' && <ActivityIndicator size={24} />}
      {upload.state === 'failed' && (
        <button type="button" aria-label="上传失败，重试" onClick={() => void upload.send()}>
          重试
        </button>
      )}
    </span>
  )
})
