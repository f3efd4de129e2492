/*
 * Lets the user revise a set of chosen files before handing it over. The list lives in this
 * component's state: it starts from `first`, shrinks through the numbered buttons and grows
 * through `pick`. Both the start and each addition pass through `upTo`, so the list never exceeds
 * `limit`. Nothing reaches the caller until `onClose` is called, and only the confirm button gives
 * it a choice.
 */
import { CircleCheck, Plus, X } from 'lucide-react'
import { useState } from 'react'
import { Icon } from '@/design/icon/Icon'
import { toast } from '@/design/overlay/feedback'
import { localFiles } from '@/platform/files'
import styles from './AlbumPage.module.css'
import { MediaThumbnail } from './MediaThumbnail'
import { viewFiles } from './viewFiles'

export interface AlbumChoice {
  files: File[]
  /** True if the files are sent in their original size. */
  isOriginal: boolean
}

interface Props {
  first: File[]
  limit: number
  /**
   * Asks for more files, which go behind the present ones. An empty answer leaves the same files
   * in place.
   */
  pick: () => Promise<File[]>
  /** Whether the page offers to send the files in their original size. */
  offersOriginal: boolean
  /**
   * Called without a choice by the X button. The confirm button is disabled for an empty list, so
   * a choice holds at least one file.
   */
  onClose: (choice?: AlbumChoice) => void
}

/** What was chosen, once more before it goes: to look at, to take out, to add to, and to send as it is. */
export function AlbumPage({ first, limit, pick, offersOriginal, onClose }: Props) {
  // Passed as a function so that the cut and its toast belong to the first render and don't come
  // again with later ones.
  const [files, setFiles] = useState(() => upTo(limit, first))
  // Stays false where `offersOriginal` is false, since only that button changes it.
  const [isOriginal, setIsOriginal] = useState(false)
  return (
    <div className={styles.album}>
      <header>
        <button type="button" aria-label="关闭" onClick={() => onClose()}>
          <Icon of={X} />
        </button>
        <h1>已选择</h1>
      </header>
      <div className={styles.grid}>
        {files.map((file, at) => (
          <div key={localFiles.pathOf(file)} className={styles.tile}>
            <button type="button" aria-label={`查看第${at + 1}个`} onClick={() => viewFiles(files, at)}>
              <MediaThumbnail file={file} />
            </button>
            <button
              type="button"
              className={styles.number}
              aria-label={`取消选择第${at + 1}个`}
              onClick={() => setFiles(files.filter((other) => other !== file))}
            >
              {at + 1}
            </button>
          </div>
        ))}
        {files.length < limit && (
          <button
            type="button"
            className={styles.add}
            aria-label="添加"
            onClick={async () => setFiles(upTo(limit, [...files, ...(await pick())]))}
          >
            <Icon of={Plus} size={32} weight={1.5} />
          </button>
        )}
      </div>
      <footer>
        <button type="button" disabled={!files.length} onClick={() => viewFiles(files)}>
          预览
        </button>
        {offersOriginal && (
          <button
            type="button"
            aria-pressed={isOriginal}
            className={styles.original}
            onClick={() => setIsOriginal(!isOriginal)}
          >
            {isOriginal ? <Icon of={CircleCheck} size={18} /> : <i />}
            原图
          </button>
        )}
        <button
          type="button"
          className={styles.confirm}
          disabled={!files.length}
          onClick={() => onClose({ files, isOriginal })}
        >
          确认({files.length}/{limit})
        </button>
      </footer>
    </div>
  )
}

/**
 * Keeps the earliest files: with a limit of 9, seven present and four added make eleven, so the
 * last two are dropped and the toast names the limit.
 */
function upTo(limit: number, files: File[]) {
  if (files.length > limit) toast(`最多选择${limit}个`)
  return files.slice(0, limit)
}
