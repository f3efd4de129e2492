/*
 * Asks in a sheet for the camera or the album, opens that one, and joins what comes back to the
 * present list. Cancelling either step ends in undefined.
 */
import { toast } from '@/design/overlay/feedback'
import { nav } from '@/platform/navigation'
import { openCamera, pickFiles } from '@/platform/pickers'
import styles from './chooseMedia.module.css'

type Source = 'camera' | 'album'

/** Adds photos and videos to a list that holds `limit` of them. Answers the new list; undefined without a change. */
export async function chooseMedia(items: File[], limit: number): Promise<File[] | undefined> {
  const source = await nav.show<Source>((close) => <Sheet onClose={close} />, { kind: 'sheet' })
  if (!source) return
  // Both ways give an array; a camera closed without a picture gives an empty one. With 8 of 9
  // places taken, the album lets only one file be chosen.
  const added =
    source === 'camera'
      ? [await openCamera()].filter((file) => file !== undefined)
      : await pickFiles({ accept: 'image/*,video/*', multiple: limit - items.length > 1 })
  if (!added.length) return
  const all = [...items, ...added]
  if (all.length > limit) toast(`最多选择${limit}个`)
  // The present items stand first, so the cut takes the newest ones.
  return all.slice(0, limit)
}

const Sheet = ({ onClose }: { onClose: (source?: Source) => void }) => (
  <div className={styles.sheet}>
    <button type="button" onClick={() => onClose('camera')}>
      拍摄
    </button>
    <button type="button" onClick={() => onClose('album')}>
      从相册中选取
    </button>
    <button type="button" onClick={() => onClose()}>
      取消
    </button>
  </div>
)
