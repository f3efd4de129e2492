/*
 * Offers the camera and the album in a sheet and returns the one picture that comes of it. The
 * sheet's answer is not a file but the function that gets one, which runs after the sheet has been
 * answered.
 */
import styles from '@/design/dialog/ChoiceSheet.module.css'
import { requestPermission } from '@/design/permission/requestPermission'
import { nav } from '@/platform/navigation'
import type { Permission } from '@/platform/permissions'
import { openCamera, pickFiles } from '@/platform/pickers'

type Source = () => Promise<File | undefined>

/**
 * Each entry ties a button to the permission it must get before its source may answer the sheet.
 */
const SOURCES: { text: string; permission: Permission; source: Source }[] = [
  { text: '拍摄', permission: 'camera', source: () => openCamera() },
  {
    text: '从相册中选取',
    permission: 'storage',
    // An empty selection has no first element, so it gives undefined like a cancelled sheet.
    source: async () => (await pickFiles({ accept: 'image/*' }))[0],
  },
]

/** One picture, taken or chosen. Undefined without one; a refused permission leaves the sheet open. */
export async function singleMediaSheet(): Promise<File | undefined> {
  const source = await nav.show<Source>(
    (close) => (
      <div className={styles.sheet}>
        {SOURCES.map(({ text, permission, source }) => (
          <button
            key={text}
            type="button"
            onClick={async () => (await requestPermission(permission)) && close(source)}
          >
            {text}
          </button>
        ))}
        <button type="button" data-value="0" onClick={() => close()}>
          取消
        </button>
      </div>
    ),
    { kind: 'sheet' },
  )
  return source?.()
}
