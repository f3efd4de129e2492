/*
 * Shows the update notes in a sheet that `nav` puts up and that the round button below the card
 * closes. The promise of `show` carries no value, so callers can learn only that it has closed.
 */
import { nav } from '@/platform/navigation'
import close from '@/x_app_design/pictures/close_org_white.svg'
import styles from './VersionPromptDialog.module.css'

/** What is new in the version that runs. */
export const VersionPromptDialog = {
  show(updateContent?: string | null) {
    // `||` rather than `??`, so that an empty text gets the placeholder too.
    return nav.show<void>((onClose) => <Sheet text={updateContent || '暂无更新内容'} onClose={onClose} />, {
      kind: 'sheet',
    })
  },
}

function Sheet({ text, onClose }: { text: string; onClose: () => void }) {
  return (
    <div className={styles.sheet}>
      <section className={styles.card}>
        <h2>【版本更新公告｜连接彼此，故事新生】</h2>
        <div className={styles.text}>{text}</div>
      </section>
      <button type="button" aria-label="关闭" onClick={() => onClose()}>
        <img src={close} alt="" />
      </button>
    </div>
  )
}
