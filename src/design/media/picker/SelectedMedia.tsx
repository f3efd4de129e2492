import { ImagePlus, Trash } from 'lucide-react'
import { Icon } from '@/design/icon/Icon'
import { localFiles } from '@/platform/files'
import { chooseMedia } from './chooseMedia'
import { MediaThumbnail } from './MediaThumbnail'
import styles from './SelectedMedia.module.css'
import { viewFiles } from './viewFiles'

interface Props {
  items: File[]
  /** Gets the new list after each addition and deletion. */
  onChange: (items: File[]) => void
  limit: number
  /** Under the add tile's picture. */
  caption: string
  /** Where the add tile stands once there are items. */
  addAt?: 'start' | 'end'
  /** The file that couldn't be uploaded. */
  failed?: File | null
}

/** A grid of chosen photos and videos, with a tile that adds more. */
export function SelectedMedia({ items, onChange, limit, caption, addAt = 'end', failed }: Props) {
  const add = async () => {
    const chosen = await chooseMedia(items, limit)
    if (chosen) onChange(chosen)
  }
  return (
    <div className={styles.grid}>
      {items.map((file, at) => (
        <div key={localFiles.pathOf(file)} className={styles.tile}>
          <button type="button" aria-label={`查看第${at + 1}个`} onClick={() => viewFiles(items, at)}>
            <MediaThumbnail file={file} />
            {file === failed && <span className={styles.failed}>上传失败</span>}
          </button>
          <button
            type="button"
            className={styles.delete}
            aria-label={`删除第${at + 1}个`}
            onClick={() => onChange(items.filter((other) => other !== file))}
          >
            <Icon of={Trash} size={16} />
          </button>
        </div>
      ))}
      {items.length < limit && (
        <button
          type="button"
          className={styles.add}
          data-first={addAt === 'start' || undefined}
          onClick={add}
        >
          <Icon of={ImagePlus} size={22} weight={1.5} />
          {caption}
        </button>
      )}
    </div>
  )
}
